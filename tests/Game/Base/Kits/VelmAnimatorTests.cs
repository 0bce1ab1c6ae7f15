/*
 * Checks when the animator reports the end of a clip, by callback and by awaited task, with the
 * player component on the same object.
 */
using Oravine.Game.Base.Kits.Animation;

namespace Oravine.Game.Tests.Base.Kits;

public class VelmAnimatorTests
{
    /// <summary>
    /// The wait is (1 - from) * length / scale: half of the 2 s clip at scale 2 takes 0.5 s.
    /// Starting at the very end calls back about a frame later. A scale of 0 or an unknown name
    /// calls back at once.
    /// </summary>
    [Theory]
    [InlineData("Intro", 0.5f, 2f, 0.5)]
    [InlineData("Intro", 1f, 1f, 0.017)]
    [InlineData("Intro", 0f, 0f, 0)]
    [InlineData("Unknown", 0f, 1f, 0)]
    public void The_callback_comes_when_the_rest_of_the_clip_has_passed(string name, float from, float scale, double seconds)
    {
        using var host = new HeadlessHost();
        var animator = new VelmAnimator { Animations = { ["Intro"] = new Clip("clip", 2) } };
        Stage.Add(new SceneObject { new ClipPlayer(), animator });
        // Stays negative if the callback never comes, which fails the range check even when 0 is
        // expected.
        var called = -1.0;
        animator.Play(name, from, () => called = host.Clock.Time, scale);
        host.Run(3);
        Assert.InRange(called, seconds - 0.001, seconds + 0.02);
    }

    [Fact]
    public void Waiting_for_a_clip_takes_real_time_at_the_games_speed()
    {
        using var host = new HeadlessHost();
        var animator = new VelmAnimator { Animations = { ["Intro"] = new Clip("clip", 1) } };
        Stage.Add(new SceneObject { new ClipPlayer(), animator });
        host.Clock.Scale = 0.5f;
        Assert.False(host.Finish(animator.PlayAsync("Unknown")));
        var started = host.Clock.RealTime;
        Assert.True(host.Finish(animator.PlayAsync("Intro")));
        // One second of clip at half game speed takes two seconds of real time.
        Assert.InRange(host.Clock.RealTime - started, 1.99, 2.05);
    }
}
