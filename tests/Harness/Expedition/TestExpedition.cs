using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.PlayerData.Currencies;
using Oravine.Game.Events.Expedition;
using Oravine.Game.Events.Expedition.Assets;
using Oravine.Game.Events.Expedition.Chapters;
using Oravine.Game.Events.Expedition.Currencies;
using Oravine.Game.Events.Expedition.Ftue;
using Oravine.Game.Events.Expedition.Gestures;
using Oravine.Game.Events.Expedition.Host;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.Models;
using Oravine.Game.Events.Expedition.Popups;
using Oravine.Game.Events.Expedition.Selection;
using Oravine.Game.Events.Expedition.States;
using Oravine.Game.Events.Expedition.World;
using Oravine.Game.Events.Expedition.World.Loading;
using Oravine.Game.Interface.Widgets.Tooltips;

namespace Oravine.Harness.Expedition;

/// <summary>
/// The expedition's core as its installer builds it, in a running game. The world, the pop-ups and the event are
/// stand-ins, and the player is the test.
/// </summary>
public sealed class TestExpedition
{
    private static readonly Type[] Missing =
    [
        typeof(IChapterController), typeof(INonLinearChapterInputController), typeof(INonLinearCharacterController), typeof(IItemStateController),
        typeof(IInteractionEffectController), typeof(IExpeditionFogController), typeof(IExpeditionTeleportController), typeof(IExpeditionNavigationPathController),
        typeof(IExpeditionActionManagerRunner), typeof(IExpeditionTransitionController), typeof(ISoundController), typeof(ILoadingProgressController),
        typeof(IInfoBarController), typeof(IStageProgressBarController), typeof(IDynamicBadgeController), typeof(IExpeditionBonusKeysInventoryViewController),
        typeof(INonLinearButtonsFtueController), typeof(INonLinearInteractionTooltipController), typeof(IOutOfCurrencyController),
        typeof(INonLinearOutOfCurrencyController), typeof(IExpeditionHudViewController), typeof(IExpeditionOfflineService), typeof(IExpeditionActiveEvent),
        typeof(IExpeditionCancellationTokenProvider), typeof(IExpeditionBlockController),
        typeof(IExpeditionViewHolderController), typeof(IDefaultUiAssetController), typeof(IDefaultCharacterAssetController), typeof(IItemsAssetController),
        typeof(IRewardsAssetController), typeof(ISoundAssetController), typeof(INavigationAssetController),
        typeof(IExpeditionTransitionPopupController), typeof(IExpeditionChapterCompletedPopupController), typeof(IExpeditionChapterTransitionPopupController),
        typeof(IExpeditionLoadingPopupController), typeof(IExpeditionInfoPopupController), typeof(IExpeditionChapterPopupController),
        typeof(IExpeditionStageCompletePopupController), typeof(IExpeditionEventCompletedPopupController), typeof(IExpeditionGrandPrizePopupController),
        typeof(IExpeditionWorldMapPopupController), typeof(IExpeditionFtueController),
        typeof(ICommonResponsesService), typeof(IBalanceManager), typeof(IExpeditionEnvironmentService), typeof(IAreaManagementService),
        typeof(IMinigameErrorPopupHandler), typeof(IExpeditionViewController), typeof(IExpeditionConfigService), typeof(IExpeditionProgressBarDataHandler),
        typeof(IExpeditionAnalyticsDataProvider), typeof(INonLinearExpeditionAnalyticsProvider), typeof(IExpeditionAnalyticsProvider),
        typeof(IUpdateTicker), typeof(IMultiTouchService), typeof(IErrorReporter),
    ];

    /// <summary>
    /// One holder for each spawn name, kept so that repeated lookups give the same scene object;
    /// HolderOf replaces an entry whose object no longer exists.
    /// </summary>
    private readonly Dictionary<string, ExpeditionItemStateHolder> _items = [];

    /// <summary>
    /// The dictionary maps a chapter id to its JSON text, and null takes the shared test chapters.
    /// Bind is only hooked in here and runs later, so this object must be made before the game
    /// starts.
    /// </summary>
    public TestExpedition(TestGame game, IReadOnlyDictionary<string, string>? chapters = null)
    {
        (Game, Event) = (game, new(chapters ?? TestChapters.Chapters));
        game.Bind += Bind;
    }

    public TestGame Game { get; }

    /// <summary>Whether the real pop-ups, lessons and tooltips are there.</summary>
    public bool HasPopups { get; init; }

    public TestExpeditionEvent Event { get; }

    public StandIns World { get; } = new();

    /// <summary>Every state into which the run has come.</summary>
    public List<ExpeditionState> States { get; } = [];

    /// <summary>The interaction whose tooltip is open.</summary>
    public string? Tooltip { get; private set; }

    /// <summary>The chapter that the player taps on the world map.</summary>
    public string? ChoiceOnMap { get; set; }

    public bool IsMapLocked { get; private set; }

    /// <summary>Whether the host's screens have made room for the expedition.</summary>
    public bool IsInExpedition { get; private set; }

    public ExpeditionStateModel State => Game.Get<ExpeditionStateModel>();

    public INonLinearExpeditionInfoModel Info => Game.Get<INonLinearExpeditionInfoModel>();

    public IExpeditionService Service => Game.Get<IExpeditionService>();

    /// <summary>Starts the game before the level at which the expedition opens, and the services that live with the event.</summary>
    public TestExpedition Start()
    {
        Answer();
        Game.Level = Math.Max(Game.Level, 46);
        Game.Start();
        SignalBus.Get<ExpeditionUiLockStateSignal>().Subscribe(isLocked => IsMapLocked = isLocked);
        foreach (var service in Game.Services.ResolveAll<IExpeditionScopedService>())
            service.InitializeAsync();
        return this;
    }

    /// <summary>Sets off a run, as the event does.</summary>
    public void Open(Dictionary<string, string>? options = null, long remainingSeconds = 10_000)
    {
        // The event takes the cost of interactions from this purse. As the event can outlive a
        // game, each Open hands it the inventory of the present one, before the run can send a
        // request.
        Event.Purse = Game.Get<INonLinearExpeditionInventoryManager>();
        Service.PrepareExpedition(new(
            new("expedition", Event.EventId, Event.EventSubType, TestChapters.Coin, [TestChapters.Key], options, remainingSeconds), "u1"));
        Service.StartExpedition();
    }

    /// <summary>Runs until nothing goes on any more: on the map, or in the lobby.</summary>
    public void Rest() => Game.RunUntil(() => !Service.IsRunOpen || (State.CurrentState == ExpeditionState.IDLE && !IsMapLocked));

    public TestExpedition Enter(Dictionary<string, string>? options = null)
    {
        Open(options);
        Rest();
        return this;
    }

    public void Give(string currency, int amount) => Game.Get<IDynamicCurrencyService>().AddDynamicCurrency(
        currency, amount, useQueue: false, InventoryUpdateReason.Expedition, shouldReportAnalytics: false);

    public int Has(string currency) => Game.Get<IDynamicCurrencyService>().GetCurrencyAmount(currency);

    /// <summary>Presses the button of an interaction's tooltip. That of a closed gate leads to what the stage still needs.</summary>
    public void Confirm(string? interaction = null)
    {
        // A given interaction wins over the tooltip, and with neither the call throws. Pressing
        // does not clear Tooltip, which keeps the last interaction shown until another takes its
        // place.
        var chosen = interaction ?? Tooltip ?? throw new InvalidOperationException("No tooltip is open");
        Info.SelectInteraction(chosen);
        var type = Info.GetInteractionDataById(chosen)!.Type;
        // The lookup must come before the change of state, since the navigation that follows needs
        // the target it looks for.
        if (type == InteractionTypes.CompletionGate)
            Game.Get<IExpeditionInteractionLookup>()
                .TryLookupInteractionsByFilter(ExpeditionNavigationSources.INTERACTION_TOOLTIP, InteractionLookupFilterType.STAGE_POINTS, null);
        State.ChangeState(type switch
        {
            InteractionTypes.CompletionGate => ExpeditionState.NAVIGATE_TO_INTERACTION,
            InteractionTypes.TeleportGate => ExpeditionState.TELEPORT_GATE,
            _ => ExpeditionState.INTERACTION,
        });
    }

    /// <summary>Does an interaction to its end.</summary>
    public void Do(string? interaction = null)
    {
        Confirm(interaction);
        Rest();
    }

    private void Bind(Container bind)
    {
        if (HasPopups)
        {
            bind.Instance<IExpeditionAssetsRegistry>(new TestExpeditionAssets(Game));
            bind.Single<OvExpeditionAssetLoader>();
            bind.Single<ExpeditionAssetLoader>();
            bind.Single<TooltipService<ShowExpeditionToolTipSignal, CloseExpeditionToolTipSignal>>().AsInterfaces();
            bind.Install<ExpeditionPopupsInstaller>();
            bind.Install<ExpeditionFtueInstaller>();
        }

        bind.Instance<IExpeditionDataProvider>(Event);
        bind.Instance<IMinigameNetwork>(Event);
        bind.Instance<IProgressBarService>(Event);
        bind.Instance<IExpeditionPopupController>((IExpeditionPopupController)StandIn.For(typeof(IExpeditionPopupController), World));
        // The contracts are known only as Type values, so the generic method is closed over each
        // by reflection. Looking it up by name alone throws if it has more than one public
        // overload.
        var instance = typeof(Container).GetMethod(nameof(Container.Instance))!;
        foreach (var contract in Missing)
            ((Binding)instance.MakeGenericMethod(contract).Invoke(bind, [StandIn.For(contract, World)])!).UnlessBound();
        bind.Install<NonLinearExpeditionInstaller>();
        // The values come sorted, and [1..] leaves out the lowest state, which gets no witness.
        // The witnesses must be bound after the installer: each takes the first flow with its
        // state as the real one, and a witness that stood before the real flow would find itself
        // and call itself without end.
        foreach (var state in Enum.GetValues<ExpeditionState>()[1..])
            bind.Instance<IExpeditionStateFlow>(new Witness(state, this));
    }

    /// <summary>
    /// Fills the table by member name; a property getter goes under its get_ name. An answer
    /// receives the arguments of the call as an array, so the indexes and casts follow the
    /// parameter order of the contract, and the compiler does not notice when the two part ways.
    /// </summary>
    private void Answer()
    {
        var answers = World.Answers;
        answers["get_AutoOpenToolTipAllowed"] = _ => true;
        answers["ReportError"] = error => Log((string)error[3]!);
        answers["EnrichInventoryUpdatePayload"] = arguments => arguments[1];
        answers["GetHolder"] = arguments => HolderOf((string)arguments[0]!);
        answers["SelectSpawn"] = arguments => HolderOf((string)arguments[0]!);
        // The holder carries the id that HolderOf chose for its spawn. An arrow is answered in the
        // same way, so Confirm without an argument works after either.
        answers["ShowTooltipAtTarget"] = arguments => Tooltip = ((ExpeditionItemStateHolder)arguments[0]!).InteractionId;
        answers["ShowArrow"] = answers["ShowTooltipAtTarget"];
        answers["EnterToExpeditionView"] = _ => IsInExpedition = true;
        answers["StartExpeditionSequence"] = _ => Take(SequenceKind.Expedition);
        answers["ReturnToLobby"] = _ =>
        {
            IsInExpedition = false;
            return Take(SequenceKind.Lobby);
        };
        answers["OnAbortCalled"] = _ =>
        {
            SignalBus.Get<ExpeditionBeginCloseSignal>().Invoke();
            return null;
        };
        answers["CheckOfflineAndNotify"] = _ => false;
        answers["ShowPopupUntilClosed"] = ShowPopup;

        // Whatever builds the scene brings its settings.
        var scene = HasPopups ? "InstantiateAsync" : "PreloadChapter";
        // The settings signal goes out even when the scene is listed in World.Failing; only the
        // result turns false. The set is read at the call, so a test can change it between two
        // loads.
        answers[scene] = _ =>
        {
            SignalBus.Get<ExpeditionHolderUpdatedSignal<ExpeditionSettingsHolder>>().Invoke(new(new(new(), new(), new())));
            return Task.FromResult(!World.Failing.Contains(scene));
        };
    }

    private object? Take(SequenceKind kind)
    {
        Game.Get<IActionSequencerService>().ChangeSequenceKind(kind);
        return null;
    }

    /// <summary>
    /// Plays a pop-up from opening to closing. After one frame it awaits a ready check passed as
    /// first argument, then makes the choice on the map, but only for a call with exactly two
    /// arguments. The choice is stored before the wait on Held, so it is there while the pop-up is
    /// still open.
    /// </summary>
    private async Task ShowPopup(object?[] arguments)
    {
        await Wait.NextFrame();
        if (arguments is [Func<Task> isReady, ..])
            await isReady();
        if (ChoiceOnMap != null && arguments.Length == 2)
            Game.Get<INonLinearTeleportModel>().SetSelectedChapterId(ChoiceOnMap);
        if (World.Held.TryGetValue("ShowPopupUntilClosed", out var closed))
            await closed.Task;
    }

    private static object? Log(string error)
    {
        CoreLogger.LogError(error, "Expedition");
        return null;
    }

    /// <summary>
    /// Gives the scene object of a spawn, set to the interaction that is due there. With a and b on
    /// one spawn it gives a, then b once a is passed, and still b when both are. If no interaction
    /// of the current chapter uses the spawn, the list is empty and taking its last item throws.
    /// </summary>
    private ExpeditionItemStateHolder HolderOf(string spawn)
    {
        if (!_items.TryGetValue(spawn, out var holder) || !holder.Exists())
        {
            _items[spawn] = holder = new();
            new SceneObject(spawn).Add(holder);
        }

        var states = Info.CurrentChapter!.InteractionsInfo.Select(interaction => interaction.InteractionId).Where(id => Info.GetInteractionInfo(id)!.SpawnId == spawn).ToList();
        holder.InteractionId = states.Find(id => !Info.IsPassedInteraction(id)) ?? states[^1];
        return holder;
    }

    /// <summary>Takes the place of a flow, writes its state down and lets it work.</summary>
    private sealed class Witness(ExpeditionState state, TestExpedition expedition) : IExpeditionStateFlow
    {
        public ExpeditionState State => state;

        public ExpeditionState[] SupportedTransitionsTo => Real.SupportedTransitionsTo;

        /// <summary>
        /// Looked up on each use and not at construction, because the witness is made while the
        /// container is still being filled.
        /// </summary>
        private IExpeditionStateFlow Real => expedition.Game.Services.ResolveAll<IExpeditionStateFlow>().First(flow => flow.State == state);

        public void StartFlow()
        {
            // Noted before the real flow starts, since that flow may change the state at once and
            // the next state would then be listed ahead of this one.
            expedition.States.Add(state);
            Real.StartFlow();
        }
    }
}
