/*
 * Holds the pieces that the three-step card is built from: the numbered step, the variant with a
 * gift above it, the gift's holder and the stick between steps. Each piece has an Activate that
 * sets its resting look at once and an animation that moves it from there to the reached look.
 * Activate stops the running fill first, because that tween would otherwise go on overwriting the
 * value just set. Gift viewers are borrowed from the factory that the card passes in.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Economy.Rewards.Viewers;

namespace Oravine.Game.Play.WinStreak.Views;

/// <summary>A numbered step of the streak, which turns golden when it is reached.</summary>
public class WinStreakProgressVisualizerNode : Element
{
    private const float Diameter = 104;

    /// <summary>
    /// These two looks are shared by all steps. The golden plate lies on the waiting one and is
    /// scaled between 0 and 1, so the waiting plate shows wherever the golden one does not reach.
    /// </summary>
    private static readonly Mould Waiting = new(Tone.Off) { Radius = Diameter, Lip = 9 };
    private static readonly Mould Reached = new(Tone.Yellow) { Radius = Diameter, Lip = 9 };

    private readonly Plate _foreGroundImage = new(Reached, "Reached") { Inset = default };
    private readonly Label _counter = new(name: "Number") { Inset = new(10, 10, 0, 10), Style = Lettering.Edged(54) };
    private readonly MaxStreakView _maxStreakView = new();

    public WinStreakProgressVisualizerNode() : base("Step")
    {
        Size = new(Diameter);
        Content = [new Plate(Waiting) { Inset = default }, _foreGroundImage, _counter, _maxStreakView];
    }

    public int Number { get; private set; }

    /// <summary>From 0 to 1; a little more while it springs in.</summary>
    public float Fill { get => _foreGroundImage.Scale.X; set => _foreGroundImage.Scale = new(value); }

    public void Activate(bool isClaimed, int streakCount, bool isRecord)
    {
        // The fill tween is registered on this element, so it is stopped through this element and
        // not through the plate that it scales.
        Tweens.Kill(this);
        (Number, _counter.Text, Fill) = (streakCount, $"{streakCount}", isClaimed ? 1 : 0);
        _maxStreakView.Activate(isRecord);
    }

    public virtual void PlayClaimAnimation(float duration, Curve animationCurve)
    {
        Tweens.Kill(this);
        SoundManager.Instance?.PlaySoundFx(SoundFxType.CoinArrived);
        // Starts from the present Fill, so a step that is already full does not shrink first.
        Tween.To(Fill, 1, duration, fill => Fill = fill).Ease(animationCurve).Unscaled().Of(this);
    }
}

/// <summary>A step of the three-step view.</summary>
public class WinStreakProgressVisualizerStep : WinStreakProgressVisualizerNode
{
    protected IWinStreakService Streak { get; private set; } = null!;

    [Inject]
    public void Inject(IWinStreakService streak) => Streak = streak;

    /// <summary>
    /// Marks the record only on the step whose number equals it: with a record of 7, only step 7 of
    /// the group 7 to 9 is marked. The streak service must be injected before this runs.
    /// </summary>
    public virtual void Activate(bool isClaimed, int streakCount, bool shouldMaxStreakActivated, GiftDataViewerFactory giftDataViewerFactory) =>
        Activate(isClaimed, streakCount, shouldMaxStreakActivated && streakCount == Streak.GetMaxWinStreakRecord());
}

/// <summary>The step that earns something, with its gift above it.</summary>
public sealed class WinStreakProgressVisualizerStepWithGift : WinStreakProgressVisualizerStep
{
    private readonly WinStreakProgressVisualizerStepChest _chest = new() { Anchor = Side.Top, Offset = new(0, 92) };

    public WinStreakProgressVisualizerStepWithGift() => Add(_chest);

    public override void Activate(bool isClaimed, int streakCount, bool shouldMaxStreakActivated, GiftDataViewerFactory giftDataViewerFactory)
    {
        base.Activate(isClaimed, streakCount, shouldMaxStreakActivated, giftDataViewerFactory);
        // Hidden first, and shown again only by the chest's own Activate. A step without a reward,
        // or with an empty gift list, therefore never shows the gift of an earlier group.
        _chest.Active = false;
        if (Streak.IsActiveAfterOneLevel() && Streak.TryGetRewardAtStreak(streakCount, out var reward) && reward.giftData is [_, ..])
            _chest.Activate(isClaimed, reward.giftData, giftDataViewerFactory);
    }

    public override void PlayClaimAnimation(float duration, Curve animationCurve)
    {
        base.PlayClaimAnimation(duration, animationCurve);
        // This does not make the chest itself active, so a step without a gift still shows none.
        _chest.ShowDone(duration);
    }
}

/// <summary>The first gift of a reward, ticked once it is the player's.</summary>
public sealed class WinStreakProgressVisualizerStepChest : Element
{
    private readonly Slot _chestImage = new("Gift holder");
    private readonly Picture _doneImage = Marks.Tick(76);
    private GiftDataViewer? _giftDataViewer;

    public WinStreakProgressVisualizerStepChest() : base("Reward")
    {
        Size = new(GiftDataViewer.NativeSize);
        Content = [_chestImage, _doneImage];
    }

    /// <summary>
    /// Needs at least one gift, since it reads gifts[0] unchecked; the step with the gift tests for
    /// that before it calls.
    /// </summary>
    public void Activate(bool isClaimed, IReadOnlyList<GiftData> gifts, GiftDataViewerFactory factory)
    {
        // The previous viewer goes back to the factory before another is taken, so the chest holds
        // one at most.
        if (_giftDataViewer != null)
            factory.Return(_giftDataViewer);
        _giftDataViewer = factory.Get(gifts[0].GetGiftDataKey());
        _giftDataViewer.Initialize(gifts[0]);
        _chestImage.Add(_giftDataViewer);
        (Active, _doneImage.Active) = (true, isClaimed);
    }

    public void ShowDone(float duration)
    {
        _doneImage.Active = true;
        _doneImage.PopIn(duration);
        // The shake outlasts the tick by half: with a duration of 0.4 the tick takes 0.4 seconds
        // and the shake 0.6.
        _chestImage.PunchScale(new(0.3f), duration * 1.5f, swings: 4).Unscaled();
    }
}

/// <summary>The way from one step to the next.</summary>
public sealed class WinStreakProgressVisualizerStick : Element
{
    private readonly ProgressBar _foreGroundImage = new() { Inset = default };

    /// <summary>Lies on the card's line of steps, between two places from its left edge.</summary>
    public WinStreakProgressVisualizerStick(float from, float to, float height) : base("Stick")
    {
        (Anchor, Offset, Size) = (Side.BottomLeft, new((from + to) / 2, height), new(to - from, 40));
        Add(_foreGroundImage);
    }

    public float Fill { get => _foreGroundImage.Value; set => _foreGroundImage.Value = value; }

    public void Activate(bool isClaimed)
    {
        // ProgressTo runs on the bar, so the bar is the target to stop here, not the stick.
        Tweens.Kill(_foreGroundImage);
        Fill = isClaimed ? 1 : 0;
    }

    public void PlayClaimAnimation(float duration, Curve animationCurve) => _foreGroundImage.ProgressTo(1, duration).Ease(animationCurve).Unscaled();
}
