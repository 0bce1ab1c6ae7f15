using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Interface.Screens.Bubbles;
using Oravine.Game.Interface.Widgets.Items;
using Oravine.Game.Interface.Widgets.Utilities;

namespace Oravine.Game.Events.StreakQuest.Bar;

/// <summary>What the present step brings, at the end of the quest's bar. To be claimed it comes to the middle of the display.</summary>
public abstract class GoldTileProgressRewardVisualiser : Component
{
    private Action? _onRewardMovedToCenterAction;
    private Action? _onRewardReachedProgressBarPositionAction;

    protected GoldTileProgressRewardVisualiser(Element element) => (Element = element).Add(this);

    /// <summary>What a template places.</summary>
    public Element Element { get; }

    public abstract void Initialize(RewardData rewardData);

    public abstract void PlayReachParticle();

    public abstract void Shrink();

    public virtual void MoveToCenter(Action action) => _onRewardMovedToCenterAction = action;

    /// <summary>The end of the way to the middle.</summary>
    [CallableByName]
    public virtual void OnRewardMovedToCenter() => _onRewardMovedToCenterAction?.Invoke();

    /// <summary>The end of the way to the bar.</summary>
    [CallableByName]
    public virtual void OnRewardReachedProgressBarPosition() => _onRewardReachedProgressBarPositionAction?.Invoke();

    public virtual void MoveToProgressBarPosition(Action action)
    {
        _onRewardReachedProgressBarPositionAction = action;
        Element.Active = true;
    }

    protected static ParticleSystem MakeReachParticle() => new()
    {
        PlaysOnEnable = false, Duration = 0.5f, Bursts = [new(0, 18)], Shape = new CircleShape(60, 30), Life = (0.35f, 0.6f), StartSpeed = (160, 320),
        Drag = 3, StartSize = (14, 28), StartColor = Palette.Cream, SizeOverLife = Curve.Linear(0, 1, 1, 0),
    };
}

/// <summary>A single gift with its amount.</summary>
public sealed class BasicGoldTileProgressRewardVisualiser : GoldTileProgressRewardVisualiser
{
    private const string Disappear = "RewardDisappear";
    private const string Completed = "RewardCompletedAnim";
    private const string Entry = "NewRewardEntry_Anim";

    private const float CenterScale = 2.3f;
    private const float MoveSeconds = 0.6f;
    private const float ShrinkSeconds = 0.25f;

    private readonly Picture _rewardImage = new(null, "Reward picture") { Size = new(112), KeepShape = true, Shadow = 6 };
    private readonly Label _amount = new(name: "Reward amount") { Size = new(190, 52), Offset = new(0, -62), Style = Lettering.Edged(38) };
    private readonly Animator _animator = new();
    private readonly ParticleSystem _reachParticle = MakeReachParticle();

    public BasicGoldTileProgressRewardVisualiser() : base(new Slot("Quest gift"))
    {
        Element.Content = [new ParticleElement(_reachParticle), _rewardImage, _amount, _animator];
        _animator
            .Add(new Clip("Idle", 0).Track("", Curve.Linear(), static (shown, _) => Place(shown, 0)))
            .Add(Way(Completed, 0, 1, nameof(OnRewardMovedToCenter)))
            .Add(Way(Entry, 1, 0, nameof(OnRewardReachedProgressBarPosition)))
            .Add(new Clip(Disappear, ShrinkSeconds).Track(
                "", Curve.EaseInOut(0, CenterScale, ShrinkSeconds, 0), static (shown, size) => shown.Scale = new(size)));
    }

    public override void Initialize(RewardData rewardData)
    {
        // What brings no gift has other rewards, which are shown elsewhere.
        if (rewardData.giftDataList is not [var gift, ..])
            return;
        _rewardImage.Art = ArtOf(gift);
        _amount.Text = gift.amount < 1 ? "" : gift.giftType.Unit() switch
        {
            GiftUnit.Seconds => DurationNamingConvention.SecondsToLetterFormat(gift.amount),
            GiftUnit.Minutes => GiftLook.Minutes(gift.amount),
            GiftUnit.Coins => Localisation.Number(gift.amount),
            _ => $"{gift.amount}",
        };
        _animator.Play("Idle");
    }

    public override void PlayReachParticle() => _reachParticle.Play();

    public override void Shrink() => _animator.Play(Disappear);

    public override void MoveToCenter(Action action)
    {
        base.MoveToCenter(action);
        _animator.Play(Completed);
    }

    public override void MoveToProgressBarPosition(Action action)
    {
        base.MoveToProgressBarPosition(action);
        _animator.Play(Entry);
    }

    private static Clip Way(string name, float from, float to, string arrived) =>
        new Clip(name, MoveSeconds).Track("", Curve.EaseInOut(0, from, MoveSeconds, to), Place).Event(MoveSeconds, arrived);

    /// <param name="way">From the bar, which is 0, to the middle of the display.</param>
    private static void Place(SceneObject shown, float way)
    {
        shown.Position = shown.Parent!.ToLocal(Vector3.Zero) * way;
        shown.Scale = new(float.Lerp(1, CenterScale, way));
    }

    // A booster that this version doesn't know has no picture among the bar's.
    private static string? ArtOf(GiftData gift) =>
        gift.giftType is GiftType.Booster or GiftType.LimitedBooster && !Enum.IsDefined((BoosterType)gift.type)
            ? GiftLook.IconOf(gift)
            : GoldTileProgressRewardTypeItem.GetGoldTileProgressRewardTypeItemWithGiftData(gift)?.RewardSprite;
}

/// <summary>A chest. On the bar a tap shows what is in it, in the middle of the display it opens.</summary>
public sealed class GoldTileProgressChestRewardVisualiser : GoldTileProgressRewardVisualiser
{
    private const string IdleOnBar = "Idle_Bar";
    private const string MoveFromBar = "Move_Bar";

    private readonly ChestAnimationView _chestAnimationView = new() { ChestMoveDidNotStartedAnimationKey = IdleOnBar, ChestMoveAnimationKey = MoveFromBar };
    private readonly ParticleSystem _reachParticle = MakeReachParticle();
    private RewardData _rewardData = new(ChestType.None, []);
    private IGoldenTileService _quest = null!;
    private bool _isOnGoldenProgressBar;

    public GoldTileProgressChestRewardVisualiser() : base(new Button("Quest chest") { Size = new(140) })
    {
        ((Button)Element).Clicked += OnClick;
        _chestAnimationView.AddStart(IdleOnBar, MoveFromBar, () => Element);
        Element.Content = [new ParticleElement(_reachParticle), _chestAnimationView];
    }

    [Inject]
    public void Inject(IGoldenTileService quest) => _quest = quest;

    public override void Initialize(RewardData rewardData)
    {
        (_rewardData, _isOnGoldenProgressBar) = (rewardData, true);
        _chestAnimationView.Initialize(rewardData.giftDataList, (int)rewardData.chestType);
    }

    public void OnClick()
    {
        if (_isOnGoldenProgressBar)
            SignalBus.Get<DisplayBubbleChestSignal>().Invoke(
                GetBubbleChestDisplayerInfo(), new("GAE", _quest.GenerateEventId(), _quest.GetCurrentGoldenTileQuestStepIndex() + 1, "GAE_chest"));
    }

    /// <summary>The bar is near the top of the display, so the bubble hangs below.</summary>
    public BubbleChestDisplayerInfo GetBubbleChestDisplayerInfo() =>
        new(_rewardData.giftDataList, new(0, -100), Element, new(-1, -1), BubbleChestDisplayKind.BubbleChestDisplayer);

    public override void PlayReachParticle() => _reachParticle.Play();

    public override void Shrink() => _chestAnimationView.ChestDisappear();

    public override void MoveToCenter(Action action)
    {
        base.MoveToCenter(action);
        _isOnGoldenProgressBar = false;
        _chestAnimationView.WorldPosition = default;
        _chestAnimationView.StartTheChestOpeningSequence(OnRewardMovedToCenter);
    }

    public override void MoveToProgressBarPosition(Action action)
    {
        _isOnGoldenProgressBar = false;
        base.MoveToProgressBarPosition(action);
        _chestAnimationView.WorldPosition = default;
        _chestAnimationView.MoveChestToBack(OnRewardReachedProgressBarPosition);
    }

    public override void OnRewardReachedProgressBarPosition()
    {
        _isOnGoldenProgressBar = true;
        base.OnRewardReachedProgressBarPosition();
    }
}

/// <summary>Shows a chest for a step with a chest, and else its gift.</summary>
public sealed class GoldenTileProgressRewardVisualiserBridge : GoldTileProgressRewardVisualiser
{
    private readonly BasicGoldTileProgressRewardVisualiser _basicRewardVisualizer = new();
    private readonly GoldTileProgressChestRewardVisualiser _chestRewardVisualiser = new();
    private GoldTileProgressRewardVisualiser _currentRewardVisualizer;

    public GoldenTileProgressRewardVisualiserBridge() : base(new Slot("Next step"))
    {
        _currentRewardVisualizer = _basicRewardVisualizer;
        Element.Content = [_basicRewardVisualizer.Element, _chestRewardVisualiser.Element];
    }

    public override void Initialize(RewardData rewardData)
    {
        var isChest = rewardData.chestType != ChestType.None;
        (_chestRewardVisualiser.Element.Active, _basicRewardVisualizer.Element.Active) = (isChest, !isChest);
        _currentRewardVisualizer = isChest ? _chestRewardVisualiser : _basicRewardVisualizer;
        _currentRewardVisualizer.Initialize(rewardData);
    }

    public override void PlayReachParticle() => _currentRewardVisualizer.PlayReachParticle();

    public override void Shrink() => _currentRewardVisualizer.Shrink();

    public override void MoveToCenter(Action action) => _currentRewardVisualizer.MoveToCenter(action);

    public override void OnRewardMovedToCenter() => _currentRewardVisualizer.OnRewardMovedToCenter();

    public override void OnRewardReachedProgressBarPosition() => _currentRewardVisualizer.OnRewardReachedProgressBarPosition();

    public override void MoveToProgressBarPosition(Action action) => _currentRewardVisualizer.MoveToProgressBarPosition(action);
}
