using Oravine.Game.Base.Foundation.Sounds;

namespace Oravine.Game.Interface.Screens.Curtains;

/// <summary>One look of the curtain. This one shows nothing.</summary>
public class CurtainModuleBase : Component
{
    /// <summary>Covers the game; ends when nothing behind can be seen.</summary>
    public virtual Tween CloseCurtain() => Tween.Call(0).Unscaled();

    public virtual Tween OpenCurtain() => Tween.Call(0).Unscaled();
}

/// <summary>Two wings that slide together from the sides.</summary>
public sealed class ClassicalCurtainModule(Element leftWing, Element rightWing) : CurtainModuleBase
{
    private const float OpenDuration = 1;

    public override Tween CloseCurtain()
    {
        ((Element)Owner).Alpha = 1;
        // The window may have another shape than the last time. The wings overlap, so that they may bounce.
        leftWing.Size = rightWing.Size = new(Display.Size.X / 2 + 60, 0);
        SoundManager.Instance?.PlaySoundFx(SoundFxType.CurtainClosing);
        return Slide(Display.Size.X / 2, Ease.OutBounce);
    }

    public override Tween OpenCurtain()
    {
        SoundManager.Instance?.PlaySoundFx(SoundFxType.CurtainOpening);
        return Slide(0, Ease.InOutCubic).OnComplete(() => ((Element)Owner).Alpha = 0);
    }

    /// <param name="reach">How far each wing has come in.</param>
    private Sequence Slide(float reach, Ease ease)
    {
        return new Sequence()
            .Insert(0, rightWing.SlideTo(new(-reach, 0), OpenDuration).Ease(ease))
            .Insert(0, leftWing.SlideTo(new(reach, 0), OpenDuration).Ease(ease));
    }
}

/// <summary>A plain cover that is there at once.</summary>
public sealed class CurtainWithSimplestWay(float delay = 0.1f) : CurtainModuleBase
{
    public override Tween CloseCurtain()
    {
        ((Element)Owner).Alpha = 1;
        return Tween.Call(delay).Unscaled();
    }

    public override Tween OpenCurtain() => Tween.Call(delay, () => ((Element)Owner).Alpha = 0).Unscaled();
}

/// <summary>A cover with a pattern that moves on, and the game's sign in the middle.</summary>
/// <param name="hasFixedPattern">The configuration does not turn it.</param>
public sealed class MovingTextureCurtainModule(Element pattern, IReadOnlyList<Element> logos, float patternStep, bool hasFixedPattern = false) : CurtainModuleBase
{
    private const float MoveInDuration = 0.25f;
    private const float MoveOutDuration = 0.2f;
    private const float FadeDuration = 0.2f;

    private static CurtainConfigDataModel Config => CurtainConfigData.Current;

    private Element Cover => (Element)Owner;

    public override Tween CloseCurtain()
    {
        Cover.Alpha = 0;
        pattern.EulerAngles = new(0, 0, !hasFixedPattern && Config.movingBackgroundType % 2 == 0 ? 30 : 0);
        for (var i = 0; i < logos.Count; i++)
            logos[i].Active = Config.centerImageType >= 0 && i == Config.centerImageType % logos.Count;

        return Move(MoveInDuration, Config.isBackGroundMovementOn, from: 0)
            .Insert(0, Cover.FadeTo(1, FadeDuration))
            .Insert(0, Scale(0.6f, 1, MoveInDuration).Ease(Ease.OutBack));
    }

    public override Tween OpenCurtain()
    {
        return Move(MoveOutDuration, Config.isBackGroundMovementOn && Config.isOutroMovement, from: 1)
            .Insert(MoveOutDuration - FadeDuration, Cover.FadeTo(0, FadeDuration))
            .Insert(0, Scale(1, 0.6f, MoveOutDuration).Ease(Ease.InBack));
    }

    private Sequence Move(float seconds, bool isMoving, float from)
    {
        var sequence = new Sequence();
        return isMoving
            ? sequence.Insert(0, Tween.To(from, from + 1, seconds, way => pattern.Offset = new Vector2(-1, -1) * (way * patternStep)).Ease(Ease.Linear))
            : sequence.Interval(seconds);
    }

    private Tween Scale(float from, float to, float seconds) => Tween.To(from, to, seconds, scale =>
    {
        foreach (var logo in logos)
            logo.Scale = new(scale);
    });
}
