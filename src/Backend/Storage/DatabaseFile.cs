using Microsoft.Data.Sqlite;

namespace Oravine.Backend.Storage;

/// <summary>Opens the database, and brings its tables up to date.</summary>
internal sealed class DatabaseFile(BackendOptions options, IEnumerable<ITables> features, ErrorLog errors) : IService
{
    public const string Name = "backend.db";

    private const int Corrupt = 11;
    private const int NotADatabase = 26;

    private static readonly string[] Suffixes = ["", "-wal", "-shm"];

    private readonly string _path = Path.Combine(options.DataFolder, Name);

    /// <summary>A damaged file is set aside: its players start over, but the backend starts.</summary>
    /// <exception cref="StartException">A newer program has written the file, or it can't be opened.</exception>
    public SqliteConnection Open()
    {
        try
        {
            return Connect();
        }
        catch (SqliteException e) when (e.SqliteErrorCode is Corrupt or NotADatabase)
        {
            errors.Write($"{_path} is damaged and was set aside as {SetAside()}: {e.Message}");
            return Connect();
        }
        catch (SqliteException e)
        {
            throw new StartException($"{_path} can't be opened: {e.Message}", e);
        }
    }

    private static object? Run(SqliteConnection connection, string sql, params SqliteParameter[] values)
    {
        using var command = connection.CreateCommand();
        command.CommandText = sql;
        command.Parameters.AddRange(values);
        return command.ExecuteScalar();
    }

    private static Dictionary<string, int> StepsTaken(SqliteConnection connection)
    {
        var taken = new Dictionary<string, int>();
        if (Run(connection, "SELECT 1 FROM sqlite_schema WHERE name = 'schema_steps'") == null)
            return taken;

        using var command = new SqliteCommand("SELECT feature, taken FROM schema_steps", connection);
        using var rows = command.ExecuteReader();
        while (rows.Read())
            taken[rows.GetString(0)] = rows.GetInt32(1);
        return taken;
    }

    private SqliteConnection Connect()
    {
        // SQLite would make the file readable by all; its journals get the rights of the file.
        PrivateFile.Ensure(_path);
        var connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = _path, Pooling = false, ForeignKeys = true }.ToString());
        try
        {
            connection.Open();
            if (Run(connection, "PRAGMA quick_check(1)") is string verdict and not "ok")
                throw new SqliteException(verdict, Corrupt);

            var taken = StepsTaken(connection);
            if (features.FirstOrDefault(tables => taken.GetValueOrDefault(tables.Feature) > tables.Steps.Count) is { } newer)
                throw new StartException($"{_path} was written by a newer version (its tables of \"{newer.Feature}\" are), and is left as it is");

            Run(connection, options.IsDurable ? "PRAGMA synchronous = FULL" : "PRAGMA synchronous = OFF");
            Run(connection, "PRAGMA journal_mode = WAL");
            TakeSteps(connection, taken);
            return connection;
        }
        catch
        {
            connection.Dispose();
            throw;
        }
    }

    private void TakeSteps(SqliteConnection connection, Dictionary<string, int> taken)
    {
        if (features.GroupBy(tables => tables.Feature).FirstOrDefault(group => group.Count() > 1) is { } twice)
            throw new InvalidOperationException($"Two features call their tables \"{twice.Key}\"");

        using var transaction = connection.BeginTransaction();
        Run(connection, "CREATE TABLE IF NOT EXISTS schema_steps (feature TEXT PRIMARY KEY, taken INTEGER NOT NULL)");
        foreach (var tables in features.Where(tables => taken.GetValueOrDefault(tables.Feature) < tables.Steps.Count))
        {
            foreach (var step in tables.Steps.Skip(taken.GetValueOrDefault(tables.Feature)))
                Run(connection, step);
            Run(connection, "REPLACE INTO schema_steps VALUES ($feature, $taken)", new("$feature", tables.Feature), new("$taken", tables.Steps.Count));
        }

        transaction.Commit();
    }

    private string SetAside()
    {
        var aside = Enumerable.Range(1, int.MaxValue).Select(number => $"{_path}.damaged-{number}").First(path => !File.Exists(path));
        foreach (var suffix in Suffixes.Where(suffix => File.Exists(_path + suffix)))
            File.Move(_path + suffix, aside + suffix, overwrite: true);
        return Path.GetFileName(aside);
    }
}
