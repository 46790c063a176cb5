using Dapper;
using Microsoft.Data.Sqlite;
using SQLitePCL;

namespace LocalServer.Calls;

/// <summary>The server's one file. Calls take turns, so each sees what the last one has left.</summary>
sealed class Database : IDisposable
{
    const string File = "server.db";
    const int IsCorrupt = 11; // SQLITE_CORRUPT

    readonly SemaphoreSlim turn = new(1);

    public Database(ServerOptions options)
    {
        Directory.CreateDirectory(options.Data);
        SqliteConnectionStringBuilder file = new()
        {
            DataSource = Path.Combine(options.Data, File),
            ForeignKeys = true,
            Pooling = false,
            DefaultTimeout = (int)options.FileLock.TotalSeconds,
        };
        Connection = new(file.ToString());
        Connection.Open();
        RequireWholeFile(file.DataSource);
        Run("PRAGMA journal_mode = WAL; PRAGMA synchronous = FULL;");
        using StreamReader schema = new(typeof(Database).Assembly.GetManifestResourceStream("Schema.sql")!);
        Run(schema.ReadToEnd());
        HideFromOthers(options.Data);
    }

    public SqliteConnection Connection { get; }

    /// <summary>Waits for the caller's turn.</summary>
    public async Task<Turn> Begin(CancellationToken cancellation)
    {
        Turn mine = new(this, cancellation);
        await mine.Start();
        return mine;
    }

    void Run(string sql)
    {
        using SqliteCommand command = Connection.CreateCommand();
        command.CommandText = sql;
        command.ExecuteNonQuery();
    }

    /// <summary>
    /// Ends the start when the file is damaged. A killed server leaves a log of its last writes beside the file, which doesn't fit an older copy that somebody
    /// puts in the file's place.
    /// </summary>
    void RequireWholeFile(string file)
    {
        try
        {
            if (Connection.ExecuteScalar<string>("PRAGMA integrity_check(1)") == "ok") return;
        }
        catch (SqliteException damaged) when (damaged.SqliteErrorCode == IsCorrupt) { }
        // To close the connection would write that log into the copy.
        raw.sqlite3_db_config(Connection.Handle, raw.SQLITE_DBCONFIG_NO_CKPT_ON_CLOSE, 1, out _);
        Connection.Dispose();
        throw new IOException($"{file} is damaged, or lies beside what another one has left. Put a copy of the accounts into an empty folder.");
    }

    /// <summary>Device ids stand in it, and who knows one signs in as that player. What SQLite adds later takes the first file's mode.</summary>
    static void HideFromOthers(string folder)
    {
        if (OperatingSystem.IsWindows()) return;
        foreach (string file in Directory.EnumerateFiles(folder, File + "*")) System.IO.File.SetUnixFileMode(file, UnixFileMode.UserRead | UnixFileMode.UserWrite);
    }

    public void Dispose()
    {
        Connection.Dispose();
        turn.Dispose();
    }

    /// <summary>The time in which one call has the database for itself. What isn't committed when it ends is undone.</summary>
    public sealed class Turn(Database database, CancellationToken cancellation) : IDisposable
    {
        /// <summary>Gives slow work half of the processors at most: the others go on answering calls.</summary>
        static readonly SemaphoreSlim SlowWork = new(Math.Max(1, Environment.ProcessorCount / 2));

        SqliteTransaction? transaction;

        internal async Task Start()
        {
            await database.turn.WaitAsync(cancellation);
            try
            {
                transaction = database.Connection.BeginTransaction();
            }
            catch
            {
                database.turn.Release();
                throw;
            }
        }

        public void Commit() => transaction!.Commit();

        /// <summary>Commits, and lets the others have their turns while the work is done.</summary>
        public async Task<T> Leave<T>(Func<T> work)
        {
            Commit();
            Dispose();
            T result;
            await SlowWork.WaitAsync(cancellation);
            try { result = await Task.Run(work, cancellation); }
            finally { SlowWork.Release(); }
            await Start();
            return result;
        }

        public void Dispose()
        {
            if (transaction is not { } ended) return;
            transaction = null;
            try { ended.Dispose(); }
            finally { database.turn.Release(); }
        }
    }
}
