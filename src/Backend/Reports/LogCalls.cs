using System.Text.Json;

namespace Oravine.Backend.Reports;

/// <summary>Keeps what the game reports of its errors, one upload a line. Two full files are the most.</summary>
internal sealed class LogCalls(string dataFolder)
{
    private const long FullLength = 1_000_000;

    private readonly SemaphoreSlim _gate = new(1, 1);

    private string LogFile => Path.Combine(dataFolder, "reports.jsonl");

    public void Map(IEndpointRouteBuilder routes) => routes.MapPost("api/v1/logger", Keep);

    private async Task Keep(JsonElement report)
    {
        await _gate.WaitAsync();
        try
        {
            if (new FileInfo(LogFile) is { Exists: true, Length: > FullLength })
                File.Move(LogFile, LogFile + ".old", overwrite: true);
            await File.AppendAllTextAsync(LogFile, JsonSerializer.Serialize(report) + "\n");
        }
        finally
        {
            _gate.Release();
        }
    }
}
