using Dapper;

namespace LocalServer.Calls;

/// <summary>One call while it is answered: who makes it, when, and the data in its transaction.</summary>
sealed class Call(Database database, ServerOptions options)
{
    public ServerOptions Options => options;

    /// <summary>Unix seconds.</summary>
    public long Now { get; } = options.Time.GetUtcNow().ToUnixTimeSeconds();

    /// <summary>The signed-in user; empty in calls that need none.</summary>
    public string User { get; set; } = "";

    /// <summary>The call's turn at the database: until it ends, all other calls wait.</summary>
    public Database.Turn Turn { get; set; } = null!;

    /// <summary>How many rows have changed.</summary>
    public int Run(string sql, object? values = null) => database.Connection.Execute(sql, values);

    public T? Find<T>(string sql, object? values = null) => database.Connection.QueryFirstOrDefault<T>(sql, values);

    public IEnumerable<T> List<T>(string sql, object? values = null) => database.Connection.Query<T>(sql, values);

    /// <summary>Does slow work while others are answered. What was written before it stays, and what was read before it may have changed.</summary>
    public Task<T> Beside<T>(Func<T> work) => Turn.Leave(work);
}
