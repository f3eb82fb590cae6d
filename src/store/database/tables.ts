export type SqlValue = string | number | null

export interface Database {
  /** Runs one statement with its values bound to its question marks, and answers the rows it gives. */
  query(sql: string, values?: readonly SqlValue[]): Promise<Record<string, SqlValue>[]>
}

const breathRecordTable = `CREATE TABLE IF NOT EXISTS qzv_breath_record (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  service_id INTEGER,
  state_up INTEGER,
  jzrid INTEGER,
  user_id INTEGER,
  account VARCHAR(45),
  train_type INTEGER,
  train_model INTEGER,
  breathe_count INTEGER,
  PkFlo DECIMAL(8,4),
  AvFlo DECIMAL(8,4),
  AvSIn DECIMAL(8,4),
  PkSIn DECIMAL(8,4),
  AvVol DECIMAL(8,4),
  ToVol DECIMAL(9,4),
  PkVol DECIMAL(8,4),
  FEV1 DECIMAL(8,4),
  ToEne DECIMAL(9,4),
  AvPow DECIMAL(9,4),
  PkPow DECIMAL(9,4),
  version INTEGER,
  deviceModel VARCHAR(32),
  deleted INTEGER,
  pointArray MEDIUMTEXT,
  time INTEGER,
  date VARCHAR(10),
  hash VARCHAR(64),
  difficultyLevel INTEGER,
  target_load INTEGER,
  sn VARCHAR(32),
  isTakeDrug INTEGER,
  FEF25 DECIMAL(7,4),
  FEF50 DECIMAL(7,4),
  FEF75 DECIMAL(7,4),
  MMEF DECIMAL(7,4),
  PEF_Rate DECIMAL(5,2),
  FPKRate DECIMAL(6,4),
  refText VARCHAR(200),
  QC_result INTEGER,
  qcText VARCHAR(200),
  isSign TINYINT(1),
  PM2_5 INTEGER,
  group_key CHAR(32),
  delete_time DATETIME,
  health_alarm TINYINT(1),
  source TINYINT(1),
  person_data VARCHAR(32),
  b_account VARCHAR(45),
  RawData TEXT
)`

const medicineBreathTable = `CREATE TABLE IF NOT EXISTS qzv_medicine_breath (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  user_id INTEGER,
  jzrid INTEGER,
  breath_id INTEGER,
  medicine_id INTEGER,
  pef_pifr INTEGER,
  pef_eit INTEGER,
  pef_bht INTEGER,
  score INTEGER,
  create_time DATETIME NOT NULL DEFAULT CURRENT_TIMESTAMP,
  update_time DATETIME NOT NULL DEFAULT CURRENT_TIMESTAMP,
  delete_time DATETIME,
  data TEXT,
  medicine_bht TEXT,
  medicine_eit TEXT,
  type TINYINT(1) DEFAULT 0,
  group_key CHAR(32) NOT NULL,
  pifr_avg DECIMAL(8,4) DEFAULT 0.0000,
  eiv_avg DECIMAL(8,4) DEFAULT 0.0000
)`

/** Creates whichever of the two tables is missing. */
async function createBreathTables(database: Database) {
  await database.query(breathRecordTable)
  await database.query(medicineBreathTable)
  // A later version of the tables can tell by this what it finds.
  await database.query('PRAGMA user_version = 1')
}

/** Leaves both tables in place and answers whether there were breath records before. */
export async function ensureBreathTables(database: Database): Promise<boolean> {
  const found = await database.query("SELECT name FROM sqlite_master WHERE type = 'table' AND name = ?", [
    'qzv_breath_record',
  ])
  await createBreathTables(database)
  return found.length > 0
}
