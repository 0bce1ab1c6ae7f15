using System.Globalization;
using Microsoft.Data.Sqlite;

namespace Oravine.Backend.Storage;

/// <summary>
/// All that the backend remembers. One transaction runs at a time, and every call, frame and tick is one, so features need
/// no locks. The values in a statement's braces become parameters, never SQL.
/// </summary>
internal sealed class Database(DatabaseFile file) : IService, IDisposable
{
    // Opened while the documents are read: the first transaction waits for it.
    private readonly Task<SqliteConnection> _opening = Task.Run(file.Open);
    private readonly Dictionary<string, SqliteCommand> _prepared = [];
    private readonly List<Action> _afterCommit = [];
    private readonly Lock _gate = new();
    private bool _isDisposed;

    private SqliteConnection Connection => _opening.GetAwaiter().GetResult();

    /// <summary>Whether the store itself failed (busy, read-only, disk error, damage, disk full), so that the same work may succeed later.</summary>
    public static bool IsOutage(Exception e) =>
        e is SqliteException { SqliteErrorCode: 5 or 6 or 7 or 8 or 10 or 11 or 13 or 14 or 26 } or ObjectDisposedException;

    /// <summary>All of the work counts, or none of it if it throws. Inside another transaction, a failure undoes only this part.</summary>
    public T Transact<T>(Func<T> work)
    {
        if (_gate.IsHeldByCurrentThread)
            return Attempt(work, $"SAVEPOINT part", $"RELEASE part", $"ROLLBACK TO part; RELEASE part");

        lock (_gate)
        {
            ObjectDisposedException.ThrowIf(_isDisposed, this);
            var result = Attempt(work, $"BEGIN IMMEDIATE", $"COMMIT", $"ROLLBACK");
            var due = _afterCommit.ToArray();
            _afterCommit.Clear();
            foreach (var action in due)
                action();
            return result;
        }
    }

    /// <inheritdoc cref="Transact{T}"/>
    public void Transact(Action work) => Transact(() =>
    {
        work();
        return true;
    });

    /// <summary>For what the outside may see only once the running transaction is safe; it is dropped if that fails.</summary>
    public void AfterCommit(Action action)
    {
        RequireTransaction();
        _afterCommit.Add(action);
    }

    /// <returns>How many rows it changed.</returns>
    public int Execute(FormattableString sql) => Prepare(sql).ExecuteNonQuery();

    public List<T> Query<T>(FormattableString sql, Func<SqliteDataReader, T> read)
    {
        using var rows = Prepare(sql).ExecuteReader();
        var all = new List<T>();
        while (rows.Read())
            all.Add(read(rows));
        return all;
    }

    /// <summary>The first column of the first row, if there is one.</summary>
    public string? Text(FormattableString sql) => Prepare(sql).ExecuteScalar() as string;

    /// <inheritdoc cref="Text"/>
    public long? Number(FormattableString sql) => Prepare(sql).ExecuteScalar() as long?;

    public void Dispose()
    {
        lock (_gate)
        {
            _isDisposed = true;
            Task.WhenAny(_opening).Wait();
            if (_opening.IsCompletedSuccessfully)
                Connection.Dispose();
        }
    }

    private T Attempt<T>(Func<T> work, FormattableString begin, FormattableString commit, FormattableString rollBack)
    {
        var earlier = _afterCommit.Count;
        Execute(begin);
        try
        {
            var result = work();
            Execute(commit);
            return result;
        }
        catch
        {
            _afterCommit.RemoveRange(earlier, _afterCommit.Count - earlier);
            // After some failures SQLite has rolled back by itself.
            if (SQLitePCL.raw.sqlite3_get_autocommit(Connection.Handle) == 0)
                Execute(rollBack);
            throw;
        }
    }

    private SqliteCommand Prepare(FormattableString sql)
    {
        RequireTransaction();
        if (!_prepared.TryGetValue(sql.Format, out var command))
        {
            var names = Enumerable.Range(0, sql.ArgumentCount).Select(index => $"$p{index}").ToArray();
            _prepared[sql.Format] = command = new SqliteCommand(string.Format(CultureInfo.InvariantCulture, sql.Format, names), Connection);
            command.Parameters.AddRange(names.Select(name => new SqliteParameter { ParameterName = name }));
        }

        for (var index = 0; index < sql.ArgumentCount; index++)
            command.Parameters[index].Value = sql.GetArgument(index) ?? DBNull.Value;
        return command;
    }

    private void RequireTransaction()
    {
        if (!_gate.IsHeldByCurrentThread)
            throw new InvalidOperationException("The database is used outside a transaction");
    }
}
