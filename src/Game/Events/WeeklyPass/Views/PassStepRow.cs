/*
 * Puts together the row of one step: grounds, veil, separator, path marker and gifts.
 * ActivateModules sets all of it from the step and its history; the Play methods and
 * OnTargetNewStep then animate changes on a row already set. The base class handles the pass's own
 * gifts, and PremiumPassStepRow adds a second group, whose data it fetches itself from the
 * repository by step index. That row therefore needs its repository injected and ActivateModules
 * called before its premium animations.
 */
namespace Oravine.Game.Events.WeeklyPass.Views;

/// <summary>A step of the pass: its number on the path and its gifts. Steps that are still ahead lie in the dark.</summary>
public abstract class PassStepRow : Element
{
    public const float Height = 238;

    private static readonly Color FreeGround = Color.Hex("#86CAFE"), PremiumGround = Color.Hex("#B798FA"), Veil = Color.Hex("#3B348F").WithAlpha(0.86f);
    private static readonly Mould PaidGround = new(Color.Hex("#FFE08E"), Color.Hex("#FFD06A")) { Radius = 64 };

    private readonly Picture _passiveForeground = new(null, "Veil") { Inset = default, Color = Veil };
    private readonly Plate _premiumBackground;

    /// <param name="markerX">Where the path runs, from the row's middle.</param>
    /// <param name="passSide">The part of the row's width that the pass itself takes.</param>
    private protected PassStepRow(string name, float markerX, float passSide, QiroPassGiftGroup gifts, float giftsX) : base(name)
    {
        (Size, Gifts, InStepProgress) = (new(Display.Width, Height), gifts, new(markerX));
        gifts.Offset = new(giftsX, 0);
        // Takes its place and width from the gifts, so it must come after their offset is set. It
        // reaches 30 past them on each side: a room of 840 gives a width of 900.
        _premiumBackground = new(PaidGround, "Paid step") { Offset = gifts.Offset, Size = new(gifts.Size.X + 60, Height - 18) };
        // The two grounds meet at passSide. With 1, the premium ground runs from 1 to 1 and has no
        // width; with 0.5, each takes half the row.
        Content =
        [
            Ground("Ground", 0, passSide, FreeGround), _premiumBackground, Ground("Premium ground", passSide, 1, PremiumGround), _passiveForeground,
            Star(-534, 66, 30), Star(-96, -74, 24), Star(92, 70, 26), Star(536, -60, 32), StepSeparator, InStepProgress, gifts,
        ];
    }

    public StepSeparator StepSeparator { get; } = new();

    protected QiroPassGiftGroup Gifts { get; }

    protected InStepProgressViewer InStepProgress { get; }

    public virtual void ActivateModules(
        QiroPassStepUserHistory history, QiroPassStep step, int stepIndex, bool isCurrentStepIndex, bool useSmallTemplates, bool isOnlyPremiumQiroPassToggleActive)
    {
        Gifts.Activate(history, step, stepIndex, useSmallTemplates, isOnlyPremiumQiroPassToggleActive);
        InStepProgress.Activate(stepIndex, history.isStepCompleted);
        StepSeparator.Activate(isCurrentStepIndex);
        // With steps 1 and 2 completed and 3 current, rows 1 to 3 are clear and row 4 is veiled.
        _passiveForeground.Active = !isCurrentStepIndex && !history.isStepCompleted;
        // Marks a step that must be paid for, so it stays hidden when the step is free or when the
        // toggle makes the whole pass count as premium.
        _premiumBackground.Active = !isOnlyPremiumQiroPassToggleActive && !step.isFree;
    }

    public void PlayUnlockAnimation(bool isStepCompleted, bool isClaimed) => Gifts.PlayUnlockAnimation(isStepCompleted, isClaimed);

    /// <summary>
    /// Lifts the veil without waiting for another ActivateModules, since the step just reached is
    /// no longer ahead.
    /// </summary>
    public void OnTargetNewStep()
    {
        StepSeparator.PlayTargetNewStepAnimation();
        _passiveForeground.Active = false;
    }

    /// <returns>The seconds that it takes.</returns>
    public virtual float PlayStepCompletedAnimation(bool isUnlocked)
    {
        // A completed step is not veiled in ActivateModules either, so the row looks the same
        // after the next refresh.
        _passiveForeground.Active = false;
        Gifts.OnStepCompleted(isUnlocked);
        // The time returned is that of the path's fill alone; the gifts' own animations are not
        // part of it.
        return InStepProgress.PlayStepCompletedAnimation();
    }

    /// <summary>
    /// Stops what may still be running in the marker and the separator. The next ActivateModules
    /// decides again about the paid ground.
    /// </summary>
    public void Deactivate()
    {
        InStepProgress.Deactivate();
        StepSeparator.Deactivate();
        _premiumBackground.Active = false;
    }

    public void OnGiftClaim() => Gifts.OnGiftClaim();

    /// <summary>
    /// With a size of zero, the anchors alone set the extent, so the ground follows the row's width
    /// and height.
    /// </summary>
    private static Picture Ground(string name, float from, float to, Color color) =>
        new(null, name) { AnchorMin = new(from, 0), AnchorMax = new(to, 1), Size = Vector2.Zero, Color = color };

    private static Picture Star(float x, float y, float size)
    {
        var star = Marks.Sparkle(x, y, size);
        star.Alpha = 0.3f;
        return star;
    }
}

/// <summary>A step of a pass without a premium tier: the path runs at the left, and the gifts have the width.</summary>
public sealed class QiroPassStepRow() : PassStepRow("Pass step", markerX: -448, passSide: 1, new QiroPassGiftGroup(room: 840), giftsX: 62);

/// <summary>A step with the pass's gifts at the left of the path and those of the premium tier at its right.</summary>
public sealed class PremiumPassStepRow : PassStepRow
{
    private const float GiftRoom = 410;
    private const float GiftsX = 310;

    private readonly PremiumPassGiftGroup _premiumGifts = new(GiftRoom) { Offset = new(GiftsX, 0) };
    private PremiumPassRepository _repository = null!;
    /// <summary>
    /// Remembered by ActivateModules for the later animations, which get no index of their own.
    /// </summary>
    private int _stepIndex = -1;

    /// <summary>
    /// The pass's gifts sit at -310 and the premium ones at 310, mirrored about the path in the
    /// middle.
    /// </summary>
    public PremiumPassStepRow() : base("Premium step", markerX: 0, passSide: 0.5f, new QiroPassGiftGroup(GiftRoom), -GiftsX) => Add(_premiumGifts);

    [Inject]
    public void Inject(PremiumPassRepository repository) => _repository = repository;

    public override void ActivateModules(
        QiroPassStepUserHistory history, QiroPassStep step, int stepIndex, bool isCurrentStepIndex, bool useSmallTemplates, bool isOnlyPremiumQiroPassToggleActive)
    {
        _stepIndex = stepIndex;
        base.ActivateModules(history, step, stepIndex, isCurrentStepIndex, useSmallTemplates, isOnlyPremiumQiroPassToggleActive);
        // A step without a premium counterpart returns null, and the premium group is then left as
        // it is.
        if (_repository.GetPremiumPassStep(stepIndex) is { } premiumStep)
            _premiumGifts.Activate(_repository.GetPremiumPassUserHistoryForStep(stepIndex), premiumStep, stepIndex);
    }

    /// <summary>
    /// Reads the history again when played, so it shows the step as it stands now and not as it was
    /// at ActivateModules.
    /// </summary>
    public void PlayPremiumUnlockAnimation()
    {
        if (_repository.GetPremiumPassStep(_stepIndex) == null)
            return;
        var history = _repository.GetPremiumPassUserHistoryForStep(_stepIndex);
        _premiumGifts.PlayUnlockAnimation(history.isStepCompleted, history.isClaimed);
    }

    /// <summary>
    /// Calls ShowStep before the premium gifts play. Their lock follows the purchase of the premium
    /// tier, while isUnlocked reaches only the pass's own gifts through the base call.
    /// </summary>
    public override float PlayStepCompletedAnimation(bool isUnlocked)
    {
        _repository.ShowStep(_stepIndex);
        _premiumGifts.OnStepCompleted(_repository.IsPremiumPassPurchased());
        return base.PlayStepCompletedAnimation(isUnlocked);
    }

    /// <summary>
    /// Separate from OnGiftClaim, so that claiming one side of the row leaves the other side's
    /// gifts alone.
    /// </summary>
    public void OnGiftClaimForPremium() => _premiumGifts.OnGiftClaim();
}
