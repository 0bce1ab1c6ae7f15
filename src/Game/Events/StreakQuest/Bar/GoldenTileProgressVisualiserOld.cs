/*
 * Draws the quest bar in its older look and decides how a full step is paid there. The base class
 * starts a flight, the claimable collectable moves a tile to the bar, and its arrival fills the
 * bar and sets off particles on the tile that stays there. Once the bar is full, the base calls
 * ClaimFullStep, which opens the claim screen for a gift or awaits the generic rewards. Both ways
 * end in OnRewardShrink, after which the widget may ask PlaceNewReward for the next gift. The
 * widget must be set before points are claimed, as these ends report to it.
 */
using Oravine.Game.Base.Common;

namespace Oravine.Game.Events.StreakQuest.Bar;

/// <summary>The older form of the bar. A gift comes to the middle of the display, where the player takes it; the next one comes from there.</summary>
public sealed class GoldenTileProgressVisualiserOld : GoldenTileProgressVisualiserBase
{
    /// <summary>
    /// The tile that stays on the bar stands here and the flight ends at the same offset, so the
    /// two must share this value.
    /// </summary>
    private static readonly Vector2 TilePlace = new(-238, 12);

    private readonly GoldenTileCollectableVisualiserOld _collectable;
    private readonly GoldenTileClaimableCollectableOld _claimableCollectable;

    /// <summary>
    /// The constructors are chained because the flight needs the collectable, and the base class
    /// needs the flight, before this class can set its own fields.
    /// </summary>
    public GoldenTileProgressVisualiserOld() : this(new("Older tile on bar"), new GoldenTileProgressRewardVisualiserBridge())
    {
    }

    private GoldenTileProgressVisualiserOld(GoldenTileCollectableVisualiserOld collectable, GoldTileProgressRewardVisualiser reward)
        : this(collectable, new GoldenTileClaimableCollectableOld(collectable, TilePlace), reward)
    {
    }

    private GoldenTileProgressVisualiserOld(
        GoldenTileCollectableVisualiserOld collectable, GoldenTileClaimableCollectableOld claimableCollectable, GoldTileProgressRewardVisualiser reward)
        : base(new GoldenTileProgressBarOld(), claimableCollectable, new(reward), reward)
    {
        (_collectable, _claimableCollectable) = (collectable, claimableCollectable);
        collectable.Element.Offset = TilePlace;
        Content = [collectable.Element, claimableCollectable];
    }

    public override Task InitializeForFirstActivate(State state)
    {
        // UpdateState comes through here each time, so a tile left from an earlier flight is
        // hidden first. A new flight must be prepared after this call, or it would be hidden too.
        _claimableCollectable.Deactivate();
        _collectable.Initialize(0);
        return base.InitializeForFirstActivate(state);
    }

    /// <summary>
    /// Shows the gift place even if the step just paid used generic rewards; the next UpdateState
    /// works that choice out again. The callback leads back to the widget, which then reads the new
    /// step.
    /// </summary>
    public override void PlaceNewReward(RewardData rewardData, Action newRewardPlaced)
    {
        (OldRewardsParentHolder.Active, GenericRewardsHandler.Element.Active) = (true, false);
        ClaimableReward.InitializeNewReward(rewardData);
        // Set before the move starts, so that the end of the move finds it.
        ClaimableReward.SetOnNewRewardPlacedAction(newRewardPlaced);
        ClaimableReward.MoveToProgressBarPosition();
    }

    protected override async Task ClaimFullStep()
    {
        if (!ClaimByGenericRewards)
        {
            // This only opens the claim screen; nothing is paid yet. The player's tap runs
            // ClaimRewards, whose last callback queues the gifts and passes OnRewardShrink on to
            // be called after the collectible animation.
            ActivateRewardClaimScreen();
            return;
        }

        // Awaited so that the widget completes the step only after the claim has ended. If it
        // throws, OnRewardShrink is skipped and PayFullStep in the base class tells the widget
        // that the sequence is done.
        await GenericRewardsHandler.ClaimTileReward(CurState.genericRewardsData, claimSilently: false);
        OnRewardShrink();
    }

    /// <summary>
    /// Gives the gifts to QueueGiftData where the base uses ClaimGiftData. ClaimRewards calls it
    /// just before it starts the collectible animation, so the queue is filled by then.
    /// </summary>
    protected override void QueueRewards(List<GiftData> gifts)
    {
        foreach (var gift in gifts)
            Needs.Gifts.QueueGiftData(gift, CreatePayload());
    }
}

/// <summary>A bar whose picture is filled.</summary>
public sealed class GoldenTileProgressBarOld : GoldenTileProgressBarBase
{
    private readonly Picture _fillImage = new("streak/bar-fill", "Fill") { Inset = new(7), Mode = PictureMode.Filled };
    private readonly Label _fillRateText = new(name: "Fill rate") { Inset = new(40, 40, 0, 2), Style = Lettering.Edged(44) };

    public GoldenTileProgressBarOld() : base("Older step progress") => Content = [new Plate(Moulds.Well with { Radius = 100 }) { Inset = default }, _fillImage, _fillRateText];

    protected override Ease FillEase => Ease.OutQuad;

    /// <summary>
    /// The total comes first in the parameters but last in the text: total 10 and current 3 give
    /// "3/10".
    /// </summary>
    public override void SetFillRateText(int total, int current) => _fillRateText.Text = $"{current}/{total}";

    public void SetFillImage(float ratio) => _fillImage.FillAmount = ratio;

    protected override void SetRatio(float ratio) => SetFillImage(ratio);
}

/// <summary>A golden tile with a number of points; none is written for 0.</summary>
public sealed class GoldenTileCollectableVisualiserOld : Component
{
    private const string Flight = "GoldCollectableClaim_Anim";
    /// <summary>
    /// Serves as the length of the track and as the time of its end event, so the arrival is
    /// reported just when the tile gets there.
    /// </summary>
    private const float FlightSeconds = 0.8f;

    private readonly Label _amount = new(name: "Older tile amount") { Inset = default, Style = Lettering.Edged(64) };
    private readonly Animator _collectableAnimation = new();
    private readonly ParticleSystem _onReachParticle = new()
    {
        PlaysOnEnable = false, Duration = 0.5f, Bursts = [new(0, 14)], Shape = new CircleShape(50, 20), Life = (0.3f, 0.5f), StartSpeed = (140, 280), Drag = 3,
        StartSize = (12, 26), StartColor = Palette.Cream, SizeOverLife = Curve.Linear(0, 1, 1, 0),
    };

    private Vector2 _start;
    private Vector2 _target;
    private Action? _onAnimCompleted;

    public GoldenTileCollectableVisualiserOld(string name)
    {
        Element = new(name)
        {
            Size = new(GoldenTileCollectableVisualiser.SizeOnBar),
            Content = [new ParticleElement(_onReachParticle), new Picture("icons/golden-tile") { Inset = default, Shadow = 6 }, _amount, _collectableAnimation, this],
        };
        // The track runs from 0 to 1 and is the share of the way from _start to _target: from (0,
        // -760) to (-238, 12), a share of 0.5 puts the tile at (-119, -374). Both fields are read
        // while the clip plays, so they must be set before Play.
        _collectableAnimation
            .Add(new Clip("Idle", 0))
            .Add(new Clip(Flight, FlightSeconds)
                .Track("", Curve.EaseInOut(0, 0, FlightSeconds, 1), (tile, way) => ((Element)tile).Offset = Vector2.Lerp(_start, _target, way))
                .Event(FlightSeconds, nameof(OnAnimationCompleted)));
    }

    public Slot Element { get; }

    public void Initialize(int collectableAmount) => _amount.Text = collectableAmount < 1 ? default(Text) : $"{collectableAmount}";

    public void InitializeForClaimAnimation(int tileCount, Vector2 start, Vector2 target)
    {
        Initialize(tileCount);
        (_start, _target, Element.Offset, Element.Scale) = (start, target, start, Vector3.One);
    }

    /// <param name="speed">1 for the usual one.</param>
    public void MoveToProgressBarPosition(Action onCompleted, float speed = 1)
    {
        (_onAnimCompleted, _collectableAnimation.Speed) = (onCompleted, speed);
        _collectableAnimation.Play(Flight);
    }

    /// <summary>
    /// Reached through the clip's event by name. The action stays stored until the next flight
    /// replaces it.
    /// </summary>
    [CallableByName]
    public void OnAnimationCompleted() => _onAnimCompleted?.Invoke();

    public void PlayOnReachParticle() => _onReachParticle.Play();
}

/// <summary>The flight of the older bar.</summary>
public sealed class GoldenTileClaimableCollectableOld : Element, IGoldenTileClaimableCollectable
{
    private static readonly Vector2 InitialPlace = new(0, -760);

    private readonly GoldenTileCollectableVisualiserOld _collectable = new("Older flying tile");
    private readonly GoldenTileCollectableVisualiserOld _progressBarCollectable;
    private readonly Vector2 _target;
    private Action? _onCollectableReached;

    public GoldenTileClaimableCollectableOld(GoldenTileCollectableVisualiserOld progressBarCollectable, Vector2 target) : base("Older flight")
    {
        (_progressBarCollectable, _target, Active) = (progressBarCollectable, target, false);
        Add(_collectable.Element);
    }

    public void Deactivate() => Active = false;

    /// <summary>
    /// Turns the flight on but keeps its tile hidden, because the base class waits before it calls
    /// PlayClaimableAnimation and the tile would otherwise stand at its start meanwhile.
    /// </summary>
    public void PrepareToCollect(int amount)
    {
        (Active, _collectable.Element.Active) = (true, false);
        _collectable.InitializeForClaimAnimation(amount, InitialPlace, _target);
    }

    public void PlayClaimableAnimation(Action action)
    {
        (_onCollectableReached, _collectable.Element.Active) = (action, true);
        _collectable.MoveToProgressBarPosition(OnCollectableReached);
    }

    private void OnCollectableReached()
    {
        // Starts filling the bar first. The particles belong to the tile on the bar, since the
        // flying one is hidden with the whole flight in the last step.
        _onCollectableReached?.Invoke();
        _progressBarCollectable.PlayOnReachParticle();
        Deactivate();
    }
}
