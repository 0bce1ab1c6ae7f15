using System.Security.Cryptography;
using System.Text;
using Oravine.Backend.Storage;

namespace Oravine.Backend.Http;

/// <summary>Remembers the answers to recent calls, for the game repeats a call whose answer it didn't get.</summary>
internal sealed class RepeatedCalls(Database database) : IService
{
    private const int Kept = 500;

    public string Once(string pattern, Call call, Func<Call, string> answer)
    {
        if (call.Header("X-Request-Id") is not { Length: > 0 } requestId)
            return answer(call);

        var key = SHA256.HashData(Encoding.UTF8.GetBytes($"{call.CallerId}\n{pattern}\n{requestId}\n{call.Text}"));
        if (database.Text($"SELECT answer FROM answered_calls WHERE key = {key}") is { } earlier)
            return earlier;

        var fresh = answer(call);
        var number = database.Number($"INSERT INTO answered_calls (key, answer) VALUES ({key}, {fresh}) RETURNING number");
        database.Execute($"DELETE FROM answered_calls WHERE number <= {number - Kept}");
        return fresh;
    }
}

internal sealed class RepeatedCallTables : ITables
{
    public string Feature => "calls";

    public IReadOnlyList<string> Steps => ["CREATE TABLE answered_calls (number INTEGER PRIMARY KEY, key BLOB NOT NULL UNIQUE, answer TEXT NOT NULL)"];
}
