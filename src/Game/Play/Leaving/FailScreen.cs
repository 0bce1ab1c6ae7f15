using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.GameStats;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Economy.Store.Shelves;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Play.Leaving.Buttons;
using Oravine.Game.Play.Leaving.Offers;
using Oravine.Game.Play.Levels;
using Oravine.Game.Play.WinStreak;

namespace Oravine.Game.Play.Leaving;

/// <param name="gameState">Chooses the contents.</param>
public sealed class FailScreenArguments(GameState gameState) : ScreenArguments
{
    public GameState gameState { get; } = gameState;
}

/// <summary>
/// Ends a lost attempt: another try, home, or after all on with it. Players who want to leave are first shown all that it costs.
/// A tap beside it leads back to where the player came from.
/// </summary>
public sealed class FailScreen : PopUp
{
    public const string Name = "FailScreen";

    private readonly Subscriptions _subscriptions = new();
    private readonly FailScreenContentFlowController _flow = new();
    private readonly FailScreenBundleView _banner = new() { Dock = Side.Bottom, Offset = new(0, 150) };
    private readonly FailScreenCloseButtonController _close = new();
    private FailScreenButtonsContainer _buttons = null!;
    private ILevelAnalyticsService _analytics = null!;
    private FailScreenStatSender _stats = null!;
    private IGameStateManager _game = null!;
    private LiveEventAnalyticsService _liveEvents = null!;
    private IWinStreakService _winStreak = null!;
    private INewStoreService _store = null!;

    private FailScreenAnalyticsData? Offer => _banner.BundleData is { } bundle ? new(bundle, _flow) : null;

    [Inject]
    public void Inject(
        ILevelAnalyticsService analytics, FailScreenStatSender stats, IGameStateManager game, LiveEventAnalyticsService liveEvents, IWinStreakService winStreak, INewStoreService store) =>
        (_analytics, _stats, _game, _liveEvents, _winStreak, _store) = (analytics, stats, game, liveEvents, winStreak, store);

    public override string GetName() => Name;

    public override void OnLoad()
    {
        base.OnLoad();
        GetBelow<Dim>()!.Clicked += _close.OnPopUpOutsideClicked;
        _banner.Shown += offer =>
        {
            if (_store.IsDynamicStoreEnable())
                SendImpression(offer);
        };
    }

    public override void Activate(ScreenArguments? screenArguments)
    {
        base.Activate(screenArguments);
        GetBelow<Panel>()!.Headline!.Text = LevelName.Current;
        _buttons.Initialize(OnButtonClicked);
        MusicManager.Instance?.StopGameMusic();
        _buttons.Activate(OnButtonClicked);
        _flow.PrepareContentFlow((screenArguments as FailScreenArguments)?.gameState ?? _game.GameState);

        // An open pop-up may be opened again.
        _subscriptions.Clear();
        if (_banner.TryShow() && _store.IsDynamicStoreEnable())
        {
            _subscriptions
                .On<FailScreenFunnelOfferPurchaseCompleteSignal>(_banner.UpdateFunnelOfferBundle)
                .On<FailScreenPromotionBannerClickedSignal>(() => Report(_analytics.SendFailPopupPromotionBannerClickedStat))
                .On<FailScreenQiroPassPromotionImpressionSignal>(() => Report(_liveEvents.SendQiroPassPromotionImpression))
                .On(SignalBus.Get<FailScreenQiroPassPromotionClickedSignal>(), button => Report(offer => _liveEvents.SendQiroPassPromotionClicked(button, offer)));
        }

        if (_winStreak.IsActive())
            _liveEvents.SendAreYouSurePopupFortunePathStat();
        _liveEvents.LevelWinStreakSendAreYouSureStat(_flow.GetCurrentContentFlowName());
    }

    protected override void OnClosing()
    {
        _buttons.GiveUpListeningFlow(OnButtonClicked);
        _subscriptions.Clear();
        _banner.Clear();
        base.OnClosing();
    }

    protected override void OnDestroy()
    {
        _subscriptions.Clear();
        base.OnDestroy();
    }

    private void OnButtonClicked(IFailScreenContentFlowButton button) =>
        _flow.OnButtonClicked(button, SendButtonSelection, shouldActivateNextStep: button.GetButtonType() is not (ButtonType.PLAYON or ButtonType.UNDO));

    private void SendButtonSelection(ButtonType button, string content)
    {
        GameStatsManager.Instance.OnFailScreenButtonSelection(button, content);
        if (_store.IsDynamicStoreEnable())
            _analytics.SendFailScreenButtonChosenStat(button, Offer ?? new(FailScreenDynamicBundleData.None, _flow));
        else
            _analytics.SendFailScreenButtonChosenOldStat(button, content);
    }

    private void SendImpression(FailScreenDynamicBundleData bundle)
    {
        _stats.SendOpenNewRetryFlow();
        _analytics.SendNewFailPopupImpressionStat(new(bundle, _flow));
    }

    private void Report(Action<FailScreenAnalyticsData> send)
    {
        if (Offer is { } offer)
            send(offer);
    }

    [Template(UIData.TemplateFolder + Name), UIScreen(State = UIState.SHAREDPLAY)]
    private static SceneObject Build()
    {
        var popUp = new FailScreen();
        var (home, playOn, restart) = (new HomeButtonController(), new Buttons.PlayOnButtonController(), new RestartButtonController());
        var undo = new UndoButtonController(new SmallButton(Text.Of("UNDO")) { Size = new(500, 144) });
        popUp._buttons = new([home, playOn, undo, restart, popUp._close]);
        var root = MessageLayout.Build(
            popUp, Name, "-", popUp._close.OnCloseButtonClicked, popUp._flow, new Row(24) { Content = [home.View, playOn.View, undo.View] }, restart.View);
        var cross = root.GetBelow<CloseButton>(inactive: true)!;
        cross.Add(popUp._close);
        cross.Spends = true;
        root.Add(popUp._banner);
        return root;
    }
}
