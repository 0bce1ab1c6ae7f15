/*
 * Measures the angle of a lotus leaf over time as its controller opens, loops and closes it. The
 * constructor stages both and steps once before a test calls the controller.
 */
using Oravine.Game.Interface.Widgets;

namespace Oravine.Game.Tests.Interface;

public sealed class LotusTests : IDisposable
{
    private readonly HeadlessHost _host = new();
    private readonly SceneObject _leaf;
    private readonly LotusAnimationController _lotus = new() { AnimationTime = 2 };

    public LotusTests()
    {
        _leaf = new("Leaf") { new RotationAdjustableObject(0.5f) };
        Stage.Add(new SceneObject("Lotus") { _leaf, _lotus });
        _host.Step();
    }

    private float Angle => _leaf.EulerAngles.Z;

    public void Dispose() => _host.Dispose();

    [Fact]
    public void It_opens_breathes_beyond_that_and_closes_to_open_again()
    {
        _lotus.LoopLotusAnimation();
        _host.Run(1);
        // Opening to 15 degrees takes AnimationTime, 2 s, so half is reached after one.
        Assert.Equal(7.5f, Angle, 0.3f);
        _host.Run(1.5);
        // Half a second past opening, the loop has added 5 degrees.
        Assert.Equal(15 + 5, Angle, 0.5f);

        // 40 degrees close in a quarter of a second.
        _lotus.CallBackAnimation();
        _host.Run(0.28);
        Assert.InRange(Angle, 0, 0.5f);
        _host.Run(1);
        Assert.Equal(7.5f, Angle, 0.5f);

        _lotus.PlayLotusAnimation();
        // Playing resets the leaf at once, before any step.
        Assert.Equal(0, Angle);
        _host.Run(5);
        Assert.Equal(15, Angle, 0.01f);
    }
}
