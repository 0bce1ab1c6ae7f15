/*
 * Runs scenario commands against real interface elements, scene objects and a clip player on the
 * stage, then checks what the commands changed and what they left alone. The first test covers
 * commands that act on elements and positions, the second one the time for which a scenario waits
 * on an animation.
 */
using Oravine.Game.Base.Kits.Scenarios;

namespace Oravine.Game.Tests.Base.Kits;

public sealed class InterfaceCommandTests : IDisposable
{
    private readonly HeadlessHost _host = new();

    public void Dispose() => _host.Dispose();

    [Fact]
    public void Elements_are_moved_recoloured_and_written_on()
    {
        var picture = new Picture { Inset = new(5, 30, 0, 7) };
        var label = new Label("old") { Offset = new(9, 9) };
        var scenario = new Scenario
        {
            new SetRectTransformLeftCommand { RectTransform = picture, Left = 20 },
            new SetGraphicAppearanceCommand { Graphic = picture, Green = 0.5f, Alpha = 0.25f },
            new SetRectTransformPositionCommand { RectTransform = label, AnchorX = 1, PositionX = -40, PositionY = 8 },
            new UpdateTextComponentCommand { TextComponent = label, ScriptComponent = new Says() },
        };
        var mover = new SceneObject("Mover") { Position = new(100, 0, 0) };
        var source = new SceneObject("Source") { Position = new(3, 4, 5) };
        // The source's position replaces the mover's own, and Y is added to it: 4 + 6 = 10.
        scenario.Add(new UpdatePositionCommand { Transform = mover, UseTransformSource = true, SourceTransform = source, Y = 6 });
        Stage.Add(new Slot { Inset = default, Content = [picture, label, mover, source, scenario] });
        _host.Finish(scenario.ExecuteCommands());

        Assert.Equal(new Edges(20, 30, 0, 7), picture.Inset);
        Assert.Equal(new Color(1, 0.5f, 1, 0.25f), picture.Color);
        Assert.Equal((new Vector2(1, 0), new Vector2(-40, 8), "new"), (label.Anchor, label.Offset, label.Shown));
        Assert.Equal(new Vector3(3, 10, 5), mover.WorldPosition);
    }

    /// <summary>
    /// The start is a fraction, so half of the 2 second clip is left. At speed 2 that takes 0.5
    /// seconds; a speed of 0 is played as 1 and takes 1 second.
    /// </summary>
    [Theory, InlineData(2, 0.5), InlineData(0, 1)]
    public void A_clip_from_its_middle_is_waited_for_at_its_speed(float speed, double seconds)
    {
        var player = new ClipPlayer().Add(new Clip("Wave", 2));
        var scenario = new Scenario { new PlayLegacyAnimationCommand { Animations = player, CurrentAnimationName = "Wave",
            AnimationStartTime = 0.5f, AnimationSpeed = speed, WaitForComplete = true } };
        Stage.Add(new SceneObject { player, scenario });
        var run = scenario.ExecuteCommands();
        // Stopping just short of the end and then just past it catches a wait that is too short as
        // well as one that is too long.
        _host.Run(seconds - 0.05);
        Assert.False(run.IsCompleted);
        _host.Run(0.1);
        Assert.True(run.IsCompletedSuccessfully);
    }

    private sealed class Says : Component, IUpdateTextView
    {
        public string GetTextViewData() => "new";
    }
}
