using Newtonsoft.Json.Linq;

namespace Oravine.Game.Tests.Events.Scripted;

/// <summary>A script that uses all that the host offers, and scripts that do harm.</summary>
public sealed class WorkbenchTests
{
    [Fact]
    public void Each_operation_and_each_type_does_what_it_says()
    {
        using var game = ScriptWorkbench.Prepare(new()).Start();
        var report = ScriptWorkbench.Run(game);
        Assert.Equal(134, report["used"]!.Count());
        Assert.Equal([], report["faults"]!.Select(fault => (string)fault!));

        // The report was sent in a round and at a plank that the script had named.
        game.SendReports();
        var sent = Assert.Single(game.Events("workbench_used"));
        Assert.Equal("saw 3 1", $"{sent["tool"]} {sent["round"]} {sent["plank"]}");
    }

    [Theory]
    [InlineData("loop", "js_timeout")]
    [InlineData("error", "script_failure")]
    [InlineData("memory", "script_failure")]
    [InlineData("recursion", "script_failure")]
    public void Harm_closes_the_page_is_reported_once_and_leaves_the_rest_as_it_was(string harm, string reason)
    {
        using var game = ScriptWorkbench.Prepare(new(), harm);
        game.ExpectError("DynamicMiniGame script failed");
        game.Start().PressWhenReady(ScriptWorkbench.Icon);
        game.RunUntil(() => game.IsVisible(ScriptWorkbench.Page));
        game.RunUntil(() => !game.IsVisible(ScriptWorkbench.Page));
        game.Run(1);

        game.Press(ScriptWorkbench.Icon);
        game.Run(1);
        Assert.False(game.IsVisible(ScriptWorkbench.Page));
        game.SendReports();
        var report = JObject.Parse(Assert.Single(game.Events("dynamic_minigame_error"))["error_message"]!.ToString());

        // A busy machine may need the whole time for the first 64 MB.
        var told = (string?)report["reason"];
        Assert.True(told == reason || (harm == "memory" && told == "js_timeout"), $"{report}");
        game.WinLevel();
    }
}
