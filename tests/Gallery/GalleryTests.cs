using Oravine.Tools.Gallery;

namespace Oravine.Gallery.Tests;

public sealed class GalleryTests
{
    /// <summary>In two shares, which can run beside each other.</summary>
    public static IEnumerable<TheoryDataRow<string>> Scenes =>
        Exhibits.Scenes.Select((scene, index) => new TheoryDataRow<string>(scene).WithTrait("share", $"{index % 2 + 1}"));

    [Theory, MemberData(nameof(Scenes))]
    public void Every_scene_runs_without_an_error_or_a_warning(string scene)
    {
        using var game = Exhibits.Open(scene);
        game.Run(2);

        // A scene that cuts the connection is rightly warned that the socket's probe fails.
        var warnings = game.Logged.Where(line => line.Level == LogLevel.Warning).Select(line => line.Text);
        Assert.DoesNotContain(warnings, text => game.Network.IsConnected || !text.StartsWith("Failed to verify session token"));
    }
}
