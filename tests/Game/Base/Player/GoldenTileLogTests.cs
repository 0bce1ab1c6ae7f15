/*
 * Tests that GoldenTileLog puts the calling file's name before a text and drops empty and null
 * ones. Hear listens to the shared Log.Received event, so it keeps only lines that mention
 * GoldenTile and is removed before the assertion.
 */
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Tests.Base.Player;

public sealed class GoldenTileLogTests
{
    [Fact]
    public void Lines_name_the_file_that_wrote_them_and_empty_ones_are_left_out()
    {
        var lines = new List<(LogLevel, string)>();
        void Hear(LogLine line)
        {
            if (line.Text.Contains("GoldenTile", StringComparison.Ordinal))
                lines.Add((line.Level, line.Text));
        }

        Log.Received += Hear;
        GoldenTileLog.Log("found");
        GoldenTileLog.Log("");
        GoldenTileLog.LogError(null);
        GoldenTileLog.LogError("lost");
        Log.Received -= Hear;

        Assert.Equal(
            [(LogLevel.Info, "[GoldenTileLog/GoldenTileLogTests.cs] found"), (LogLevel.Error, "[GoldenTileLog/GoldenTileLogTests.cs] lost")],
            lines);
    }
}
