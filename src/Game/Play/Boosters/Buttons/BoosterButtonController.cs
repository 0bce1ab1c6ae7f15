using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Promotions;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Collectibles;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.Boosters.FreeTime;
using Oravine.Game.Play.Boosters.Inventory;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.View.Holder;

namespace Oravine.Game.Play.Boosters.Buttons;

/// <summary>A booster of the running level: turns a tap into its use, and follows how it stands in the inventory.</summary>
public sealed partial class BoosterButtonController : Element
{
    private const double BoosterTimeDelay = 0.1;

    private static readonly string[] BoosterImpressionSources = [.. Enum.GetValues<BoosterType>().Select(type => $"{type}Button")];

    private readonly Subscriptions _subscriptions = new();

    private BoosterManager _manager = null!;
    private IBoosterInventoryService _inventory = null!;
    private BoosterInventoryHandler _handler = null!;
    private IPriceService _prices = null!;
    private IActionSequencerService _sequencer = null!;
    private ISuperBoosterInLevelService _superBooster = null!;
    private GameStateManager _game = null!;
    private double _lastBoosterClickTime;
    private long _tappedInFrame;
    private bool _isDisabledForTutorial;

    public BoosterType BoosterType { get; }

    private bool IsThereAlready => BoosterType == BoosterType.AddSlot && _superBooster.WasAppliedThisLevel;

    [Inject]
    public void Inject(
        BoosterManager manager, IBoosterInventoryService inventory, IPriceService prices, IActionSequencerService sequencer,
        ISuperBoosterInLevelService superBooster, GameStateManager game)
    {
        _game = game;
        (_manager, _inventory, _handler, _prices, _sequencer, _superBooster) = (manager, inventory, inventory.GetBoosterHandler(BoosterType), prices, sequencer, superBooster);
        var data = _handler.BoosterViewData;
        _subscriptions.Clear();
        _subscriptions
            .OnChange(data.State, _ => FollowInventory())
            .OnChange(data.Amount, _ => FollowInventory())
            .OnChange(data.TimeLeft, OnTimeLeftChanged)
            .On(add => EventManager.TutorialActivated += add, remove => EventManager.TutorialActivated -= remove, OnTutorialActivated)
            .On(add => EventManager.TutorialDisabled += add, remove => EventManager.TutorialDisabled -= remove, OnTutorialDisabled)
            .On<UpdateBoosterButtonUISignal>(UpdateBoosterButtonUi)
            .On(SignalBus.Get<GiftBoosterClaimedSignal>(), OnGiftClaimed)
            .On(SignalBus.Get<PlayBoosterButtonTimerTutorialAnimationSignal>(), type => PlayTimerTutorialAnimation(type).Forget())
            .On(SignalBus.Get<CollectibleArrivedSignal>(), OnCollectibleArrived)
            .On(SignalBus.Get<PromotionPurchaseCompletedSignal>(), OnPromotionPurchased)
            .On(SignalBus.Get<VedevIvuveBoosterCannotUseSignal>(), OnCannotUse);
    }

    public bool IsBoosterTypeEquals(BoosterType type) => type == BoosterType;

    public int GetUnLockLevel() => _handler.GetBoosterUnlockLevel();

    public string GetBoosterBubbleMessage() => $"{Text.Of("booster_locked_button", "Unlocks at Level {0}", GetUnLockLevel())}";

    public BubbleDisplayerInfo GetBubbleDisplayerInfo() => Bubble(GetBoosterBubbleMessage());

    /// <summary>While it is set, a tap is told to the booster's tutorial, which uses the booster itself.</summary>
    public void SetDisableForTutorial(bool isDisabled) => _isDisabledForTutorial = isDisabled;

    /// <summary>A second tap in one go must not take a second booster.</summary>
    public bool LastBoosterUsedValidation() => Stage.Clock.UnscaledTime > _lastBoosterClickTime + BoosterTimeDelay;

    /// <summary>Shows the boosters that are free for a while, if the player has not seen them yet.</summary>
    public void ShowTutorial() => _sequencer.AddAction(SequenceKind.Level, new TryShowTutorialAction(InLevelBoosterTutorialService.Priority));

    public void OnButtonDown()
    {
        if (!LastBoosterUsedValidation())
            return;

        _tappedInFrame = Stage.Clock.Frame;
        if (_isDisabledForTutorial)
        {
            SignalBus.Get<BoosterTutorialClickedSignal>().Invoke(BoosterType);
        }
        else if (IsThereAlready)
        {
            OnCannotUse(BoosterType);
        }
        else if (_handler.State.Value == BoosterStateKind.Locked)
        {
            SignalBus.Get<LockedBoosterIconClickedSignal>().Invoke(new(BoosterType, GetBoosterBubbleMessage()));
        }
        else if (_manager.IsUsedUp(BoosterType))
        {
            OnCannotUse(BoosterType);
        }
        else if (_manager.TryClickBoosterButton(BoosterType))
        {
            UpdateBoosterButtonUi();
            _lastBoosterClickTime = Stage.Clock.UnscaledTime;
            SignalBus.Get<BoosterUsedSignal>().Invoke();
        }
    }

    /// <summary>The booster has flown to its button: its time begins, and the countdown comes in.</summary>
    public async Task PlayTimerTutorialAnimation(BoosterType type)
    {
        if (type != BoosterType)
            return;

        _handler.ShowLimitedTimeTutorial();
        if (_handler.State.Value is BoosterStateKind.Amount or BoosterStateKind.TimeLimited or BoosterStateKind.WithPrice)
        {
            ActivateTimedBeforeAnimation(_handler.TimeLeft);
            await _timerAnimation.PlayButtonAnimationWithTimerState();
        }
        else
        {
            CoreLogger.LogError($"PlayTimerTutorialAnimation cannot convert BoosterStateKind {_handler.State.Value}", ErrorTags.Global);
        }

        // It may have been used meanwhile.
        if (!IsDestroyed)
            UpdateBoosterButtonUi();
    }

    protected override void OnDestroyed()
    {
        _subscriptions.Clear();
        base.OnDestroyed();
    }

    private BubbleDisplayerInfo Bubble(string message) => new(message, new(0, 100), this, Vector2.One, BubbleTextDisplayKind.BoosterButtonToolTip);

    private void OnTutorialActivated() => _tile.Active = false;

    private void OnTutorialDisabled()
    {
        _tile.Active = true;
        UpdateBoosterButtonUi();
    }

    private void OnGiftClaimed(BoosterType type)
    {
        if (type == BoosterType)
            UpdateBoosterButtonUi();
    }

    // What a win pays is shown by the win's own pop-up and in the lobby. The next level looks anew.
    private void FollowInventory()
    {
        if (_game.LevelState != LevelState.LevelWon)
            UpdateBoosterButtonUi();
    }

    private void OnCollectibleArrived(GiftData gift)
    {
        if (IsOwn(gift))
            Bounce().OnComplete(UpdateBoosterButtonUi);
    }

    // An offer that was opened from one booster's button may sell another.
    private void OnPromotionPurchased(PromotionPurchaseCompletedPayload purchase)
    {
        if (BoosterImpressionSources.Contains(purchase.ImpressionSource) && purchase.OfferData.FirstGift() is { } gift && IsOwn(gift))
            PlayPurchase(gift.amount);
    }

    private bool IsOwn(GiftData gift) => gift.giftType == GiftType.Booster && gift.type == (int)BoosterType;

    private void OnCannotUse(BoosterType type)
    {
        // The play screen of another mode may wait hidden with its own buttons.
        if (type != BoosterType || GetAbove<Screen>() is { IsShown: false })
            return;

        Shake();
        // What the game tries by itself is refused without words.
        if (_tappedInFrame == Stage.Clock.Frame)
            SignalBus.Get<DisplayBubbleMessageSignal>().Invoke(Bubble($"{Text.Of(IsThereAlready ? "BOOSTER_THERE_ALREADY" : $"BOOSTER_REFUSED_{type}")}"));
    }
}
