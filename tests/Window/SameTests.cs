namespace Oravine.Window.Tests;

/// <summary>What a test sees without a window is what a player sees in one.</summary>
public sealed class SameTests
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_test_runs_the_same_without_a_window_and_in_one(bool isShown)
    {
        using var desktop = isShown ? new Desktop() : null;
        using var window = isShown ? new Engine.Native.Window("Test") : null;
        using var host = new HeadlessHost { Window = window };
        var ball = new Label("Ready", "Ball") { Size = new(100), Offset = new(0, -500) };
        Stage.Add(new Element("Screen")
        {
            ball,
            new Button("Throw", () => ball.SlideTo(new(0, 500), 0.5f).Ease(Ease.Linear).OnComplete(() => ball.Text = "Caught")) { Size = new(300) },
        });
        host.Step();
        host.Clock.UtcNow = new DateTime(2030, 1, 1, 0, 0, 0, DateTimeKind.Utc);

        host.Press("Throw");
        host.Run(0.25);
        Assert.Equal("Ready", host.Text("Ball"));
        Assert.InRange(ball.Offset.Y, -50, 50);
        host.RunUntil(() => host.Text("Ball") == "Caught", limit: 0.3);

        Assert.Equal(new Vector2(0, 500), ball.Offset);
        Assert.True(host.IsVisible("Ball"));
        Assert.Equal(2030, host.Clock.UtcNow.Year);
        Assert.DoesNotContain(host.Logged, line => line.Level >= Engine.LogLevel.Error);
    }
}
