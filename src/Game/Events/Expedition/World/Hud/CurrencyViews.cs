/*
 * Shows the event's currency over the map, over the character and after a won level.
 * ExpeditionCurrencyHolderView draws the picture through a reward view, and the other components
 * build on it. ExpeditionCurrencyVisualizer waits until the event is active, then draws flying
 * currency to its own target, recounts on signals and hands the target back when destroyed. The
 * level view first shows the amount without the multiplier and then, through AnimateMultiplier,
 * the whole.
 */
using System.Globalization;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Common.Flights;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Views.Generic;
using Oravine.Game.Events.Expedition.Currencies;
using Oravine.Game.Events.Expedition.LiveOp;

namespace Oravine.Game.Events.Expedition.World.Hud;

/// <summary>Shows the event's currency as its picture, with the amount where that is wanted.</summary>
public sealed class ExpeditionCurrencyHolderView(ContainerGenericRewardView viewHolder, Label? amountText = null, bool showAmounts = false) : Component
{
    /// <summary>
    /// Looked up at first use and then kept, so building the component does not touch the
    /// container.
    /// </summary>
    private INonLinearExpeditionInventoryManager? _inventoryManager;
    /// <summary>
    /// Null until InitView has got through its await; until then UpdateAmountText does nothing.
    /// </summary>
    private GenericRewardView? _cachedRewardView;

    public bool ShowAmounts => showAmounts;

    private INonLinearExpeditionInventoryManager InventoryManager =>
        _inventoryManager ??= QiroApplication.RootContainer.Resolve<INonLinearExpeditionInventoryManager>();

    public void Init() => InitView(showAmounts, null).Forget("Expedition");

    public void Init(int amount) => InitView(showAmounts, amount).Forget("Expedition");

    /// <param name="amount">None for what the player has.</param>
    public async Task InitView(bool withAmounts, int? amount)
    {
        var currency = InventoryManager.ExpeditionCurrencyId;
        // Only null falls back to what the player has; an amount of 0 is shown as 0.
        var shown = amount ?? InventoryManager.GetCurrencyAmount(currency);
        await viewHolder.Initialize(
            GetRewardsData(currency, shown), default, new() { ShowAmounts = withAmounts, EnableTooltipButton = false }, shouldCache: true);
        _cachedRewardView = viewHolder.CachedRewardView;
        amountText?.Text = $"{shown}";
    }

    public void UpdateAmountText() => _cachedRewardView?.UpdateAmountText(InventoryManager.GetCurrencyAmount(InventoryManager.ExpeditionCurrencyId));

    public static IGenericRewardData GetRewardsData(string currencyId, int amount) =>
        new GenericRewardData(RewardTypes.Dynamic, currencyId, 0, (int)GiftType.DynamicCurrency, amount);
}

/// <summary>Shows how much of the event's currency the player has, and counts what arrives.</summary>
public sealed class ExpeditionCurrencyVisualizer(
    LocalizedText amountText, ExpeditionCurrencyHolderView? currencyHolderView = null, ScenarioBase? onCollectScenario = null) : Component
{
    /// <summary>
    /// The same for any difference: counting from 10 to 20 takes as long as from 10 to 500.
    /// </summary>
    private const float CountSeconds = 0.4f;

    private readonly Subscriptions _subscriptions = new();
    /// <summary>
    /// Null until Initialize succeeds, and so also the mark that it still has to run.
    /// </summary>
    private INonLinearExpeditionInventoryManager? _inventoryManager;
    /// <summary>
    /// The target registered before this one took over, given back in OnDestroy. It is set only
    /// after _inventoryManager, which AimFlights relies on.
    /// </summary>
    private SceneObject? _formerFlightTarget;

    /// <summary>Where flying currency lands as long as this is shown; the view of the currency when nothing else is named.</summary>
    public SceneObject? FlightTarget { get => field ?? currencyHolderView?.Owner; init; }

    private int CurrencyAmount => _inventoryManager?.GetCurrencyAmount(_inventoryManager.ExpeditionCurrencyId) ?? 0;

    public void UpdateText() => Write(CurrencyAmount);

    public void UpdateTextAnimated()
    {
        if (_inventoryManager == null)
            return;
        // Starts from the number on screen, so a new count during a running one goes on from where
        // that stands. "1,250" is read as 1250, and text that is no number as 0.
        var shown = int.TryParse(amountText.Shown, NumberStyles.AllowThousands, CultureInfo.InvariantCulture, out var number) ? number : 0;
        // The end value is fixed when the count starts; UpdateText then writes the amount held at
        // the end, so a change in between is not lost.
        Tween.To(shown, CurrencyAmount, CountSeconds, Write).OnComplete(UpdateText).Of(this);
    }

    protected override void OnCreate()
    {
        _subscriptions
            .On<ExpeditionLiveOpInitializedSignal>(Initialize)
            .On(SignalBus.Get<ExpeditionHolderUpdatedSignal<ExpeditionViewHolder>>(), _ => Initialize())
            .On(SignalBus.Get<DynamicCurrencyClaimedSignal>(), _ => UpdateTextAnimated())
            .On(SignalBus.Get<DynamicCurrencyLobbyAnimationFinished>(), OnLobbyAnimationFinished)
            .On<InitialExpeditionCurrencyGrantedSignal>(UpdateText);
        SignalBus.Get<ExpeditionHolderUpdatedSignal<ExpeditionCurrencyVisualizer>>().Invoke(this);
        // The event may be running already, in which case no signal would come to start this. If
        // it is not, the two signals above try again.
        Initialize();
    }

    protected override void OnDestroy()
    {
        _subscriptions.Dispose();
        if (_formerFlightTarget.Exists())
            AimFlights(_formerFlightTarget);
    }

    private void AimFlights(SceneObject target)
    {
        var flights = QiroApplication.RootContainer.Resolve<IDynamicCurrencyAnimationReferenceFetcher>();
        var currency = _inventoryManager!.ExpeditionCurrencyId;
        // Read before the new target is registered; afterwards the fetcher would give back that
        // target and the former one would be lost.
        _formerFlightTarget = flights.HasCurrencyAnimationReference(currency) ? flights.GetCurrencyAnimationReference(currency) : null;
        flights.RegisterCurrencyAnimationReference(currency, target);
    }

    // With commas in every language: the count reads it back.
    private void Write(int amount) => amountText.SetNonLocalizedText($"{amount:N0}");

    /// <summary>Does nothing before there is an event, and once it is done.</summary>
    private void Initialize()
    {
        var services = QiroApplication.RootContainer;
        // Any condition not met leaves _inventoryManager null, so the next signal makes another
        // attempt.
        if (_inventoryManager != null || services.TryResolve<IExpeditionActiveEvent>() is not { IsInitialized: true, IsActive: true }
            || services.TryResolve<INonLinearExpeditionInventoryManager>() is not { ExpeditionCurrencyId.Length: > 0 } inventoryManager)
            return;

        // Set before the calls below, because AimFlights and UpdateText both read it.
        _inventoryManager = inventoryManager;
        if (FlightTarget.Exists())
            AimFlights(FlightTarget);
        if (currencyHolderView.Exists())
            currencyHolderView.Init();

        UpdateText();
    }

    private void OnLobbyAnimationFinished(string currencyName, int amount)
    {
        // Other currencies finish their flights through the same signal. Before Initialize has
        // succeeded there is no id to match either.
        if (currencyName != _inventoryManager?.ExpeditionCurrencyId)
            return;
        onCollectScenario.ExecuteSafe();
        UpdateTextAnimated();
    }
}

/// <summary>Shows the event's currency over the character.</summary>
public sealed class ExpeditionCharacterCurrencyVisualizer(ExpeditionCurrencyHolderView? characterCurrencyHolderView) : Component
{
    protected override void OnCreate()
    {
        if (characterCurrencyHolderView.Exists())
            characterCurrencyHolderView.Init();
    }
}

/// <summary>Shows what a won level brings of the event's currency.</summary>
public sealed class ExpeditionCurrencyLevelWinView(ExpeditionCurrencyHolderView currencyHolder, LocalizedText amountText) : Component
{
    private int _currencyMultiplier;
    private int _currencyAmount;
    private bool _isInitialized;

    /// <summary>
    /// True for a positive amount with a multiplier of 2 or more: 30 &lt; 3 * 30. With a multiplier
    /// of 1 it compares 30 &lt; 30, and with an amount of 0 it compares 0 &lt; 0, both false.
    /// </summary>
    public bool HasMultiplier => _currencyAmount < _currencyMultiplier * _currencyAmount;

    public void Init(int level, LevelDifficulty levelDiff)
    {
        var inventoryManager = QiroApplication.RootContainer.TryResolve<INonLinearExpeditionInventoryManager>();
        if (inventoryManager is { ExpeditionCurrencyId.Length: > 0 })
        {
            _currencyAmount = inventoryManager.GetCurrencyAmountForLevel(level, levelDiff);
            _currencyMultiplier = inventoryManager.GetCurrencyMultiplierForLevel();
        }

        // Without an event currency or with nothing won, the view is hidden and InitRewardView is
        // skipped.
        SetActive(inventoryManager is { ExpeditionCurrencyId.Length: > 0 } && _currencyAmount > 0);
        if (Owner.Active)
            InitRewardView();
    }

    /// <summary>Shows the amount after all multipliers.</summary>
    public void AnimateMultiplier() => amountText.SetNonLocalizedText($"x{_currencyAmount}");

    public void SetActive(bool value) => Owner.Active = value;

    private void InitRewardView()
    {
        // The amount already contains the multiplier: 30 at a multiplier of 3 shows x10 here, and
        // AnimateMultiplier then writes x30. The division drops a remainder, so 10 at 3 gives 3,
        // and a multiplier of 0 gives 0 instead of dividing by it.
        var single = _currencyMultiplier == 0 ? 0 : _currencyAmount / _currencyMultiplier;
        // The picture is set up once; a later Init changes only amountText.
        if (!_isInitialized)
            currencyHolder.Init(single);
        _isInitialized = true;
        amountText.SetNonLocalizedText($"x{single}");
    }
}
