using Microsoft.Data.Sqlite;

namespace LocalServer.Calls;

/// <summary>The server's one file. Calls take turns, so each sees what the last one has left.</summary>
sealed class Database : IDisposable
{
    readonly SemaphoreSlim turn = new(1);

    public Database(ServerOptions options)
    {
        Directory.CreateDirectory(options.Data);
        SqliteConnectionStringBuilder file = new() { DataSource = Path.Combine(options.Data, "server.db"), ForeignKeys = true, Pooling = false };
        Connection = new(file.ToString());
        Connection.Open();
        Run("PRAGMA journal_mode = WAL; PRAGMA synchronous = FULL;");
        using StreamReader schema = new(typeof(Database).Assembly.GetManifestResourceStream("Schema.sql")!);
        Run(schema.ReadToEnd());
    }

    public SqliteConnection Connection { get; }

    /// <summary>Waits for the caller's turn, which ends with the transaction.</summary>
    public async Task<Turn> Begin(CancellationToken cancellation)
    {
        await turn.WaitAsync(cancellation);
        return new(Connection.BeginTransaction(), turn);
    }

    void Run(string sql)
    {
        using SqliteCommand command = Connection.CreateCommand();
        command.CommandText = sql;
        command.ExecuteNonQuery();
    }

    public void Dispose()
    {
        Connection.Dispose();
        turn.Dispose();
    }

    /// <summary>What isn't committed when it ends is undone.</summary>
    public readonly struct Turn(SqliteTransaction transaction, SemaphoreSlim turn) : IDisposable
    {
        public void Commit() => transaction.Commit();

        public void Dispose()
        {
            transaction.Dispose();
            turn.Release();
        }
    }
}
