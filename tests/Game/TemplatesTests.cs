namespace Oravine.Game.Tests;

public class TemplatesTests
{
    /// <summary>A template that can't be built shows itself only on the screen that needs it.</summary>
    [Fact]
    public void Every_template_can_be_built()
    {
        using var host = new HeadlessHost();

        foreach (var key in Templates.Keys)
            Assert.Null(Record.Exception(() => Templates.Create(key)));

        Assert.Empty(host.Logged);
    }

    [Fact]
    public void A_missing_template_is_seen_and_named()
    {
        using var host = new HeadlessHost();

        Stage.Add(Templates.Create("Screens/NeverMade"));
        host.Step();

        Assert.Equal("Screens/NeverMade", host.Text("NeverMade"));
        Assert.Contains(host.Logged, line => line.Text.Contains("Screens/NeverMade"));
    }
}
