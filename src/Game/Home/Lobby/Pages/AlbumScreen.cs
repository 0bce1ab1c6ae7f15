using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Economy.Rewards.CardPacks;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Teams.CardAlbums;
using Oravine.Game.Teams.CardAlbums.Views;

namespace Oravine.Game.Home.Lobby.Pages;

/// <summary>The lobby's page of the card album: the running album, or why there is none.</summary>
public sealed class AlbumScreen : Screen
{
    public const string Name = "AlbumScreen";

    private readonly AlbumPlaceholder _placeholder = new();
    private readonly Slot _albumParent = new("Album") { Inset = default };
    private ICardsTutorialService _cardsTutorialService = null!;
    private ICardsActiveEvent _cardsActiveEvent = null!;
    private IReadOnlyPlayerProgress _playerProgress = null!;
    private IAssetManager _assetManager = null!;
    private IActionSequencerService _actionSequencerService = null!;
    private IOfflineService _offlineService = null!;
    private AlbumScreenView? _albumPopup;
    private AlbumScreenState _state = AlbumScreenState.ComingSoon;
    private bool _initialized;
    private int _updates;

    public override string GetName() => Name;

    [Inject]
    public void Inject(
        ICardsTutorialService tutorial, ICardsActiveEvent activeEvent, IReadOnlyPlayerProgress player, IAssetManager assets,
        IActionSequencerService sequencer, IOfflineService offline) =>
        (_cardsTutorialService, _cardsActiveEvent, _playerProgress, _assetManager, _actionSequencerService, _offlineService) =
        (tutorial, activeEvent, player, assets, sequencer, offline);

    public override void Activate(ScreenArguments? screenArguments)
    {
        base.Activate(screenArguments);
        if (_initialized)
            return;
        _initialized = true;
        UpdateAlbumScreen();
        Subscriptions.Of(this).On<OfflineModeChangedSignal>(UpdateUnlockLevelLocalization).On<CardsUpdateActiveEventSignal>(UpdateAlbumScreen);
    }

    public override void OnPageSelected(string impressionSource)
    {
        // The placeholder depends on the player's level, of which no signal tells.
        if (!_cardsActiveEvent.IsActive)
            UpdatePage();
        _albumPopup?.InitializeCardsPool().Forget();
        _actionSequencerService.ChangeSequenceKind(SequenceKind.Album);
        SignalBus.Get<AlbumScreenOpenedSignal>().Invoke(_cardsActiveEvent.EventId, ToAnalytics(_state));
        if (_albumPopup != null)
            SignalBus.Get<AlbumViewActiveSignal>().Invoke(impressionSource);
    }

    public override void OnPageDeselected()
    {
        _albumPopup?.ClearCardsPool();
        if (_actionSequencerService.ActiveSequenceKind == SequenceKind.Album)
            _actionSequencerService.ChangeSequenceKind(SequenceKind.Lobby);
        SignalBus.Get<AlbumScreenClosedSignal>().Invoke(_cardsActiveEvent.EventId);
    }

    protected override void OnDestroy()
    {
        ReleaseAlbum();
        base.OnDestroy();
    }

    private static string ToAnalytics(AlbumScreenState state) => state switch
    {
        AlbumScreenState.Active => "active_season",
        AlbumScreenState.ActiveNotEligible => "active_season_under_level",
        AlbumScreenState.ComingSoon => "coming_soon",
        AlbumScreenState.StayTuned => "stay_tuned",
        _ => "",
    };

    // In the lobby's turn, so that an album never changes while the player looks at it.
    private void UpdateAlbumScreen()
    {
        var turn = new WaitForSequenceAction(priority: 0) { OutlastsLevel = true };
        turn.Completed += _ => UpdatePage();
        _actionSequencerService.AddAction(SequenceKind.Lobby, turn);
    }

    private void UpdatePage()
    {
        if (IsDestroyed)
            return;
        UpdateState();
        UpdateUnlockLevelLocalization();
    }

    private void UpdateState()
    {
        ReleaseAlbum();
        _placeholder.Active = !_cardsActiveEvent.IsActive;
        if (_cardsActiveEvent.IsActive)
        {
            _state = AlbumScreenState.Active;
            InstantiateAlbum().Forget();
            return;
        }

        (_state, var scenario) = ChoosePlaceholder();
        scenario.ExecuteSafe();
    }

    private (AlbumScreenState, ScenarioBase) ChoosePlaceholder()
    {
        if (_cardsActiveEvent.UnlockLevel is { } level && (_playerProgress.Progress < level || _offlineService.IsOffline))
            return (AlbumScreenState.ActiveNotEligible, _placeholder.UnlocksScenario);
        return _cardsTutorialService.IsFeatureUnlockPopupShown(CardsLiveOpConst.CardsEventTypeEventSubType)
            ? (AlbumScreenState.StayTuned, _placeholder.StayTunedScenario)
            : (AlbumScreenState.ComingSoon, _placeholder.ComingSoonScenario);
    }

    private async Task InstantiateAlbum()
    {
        var update = _updates;
        if (await _cardsActiveEvent.InstantiateAlbumScreenPopup(_albumParent) is not { } album)
            return;
        if (update != _updates)
        {
            _assetManager.Release(album.Owner);
            return;
        }

        _albumPopup = album;
        if (_actionSequencerService.ActiveSequenceKind == SequenceKind.Album)
            await album.InitializeCardsPool();
    }

    // Also gives up a view that is still on its way.
    private void ReleaseAlbum()
    {
        _updates++;
        if (_albumPopup != null)
            _assetManager.Release(_albumPopup.Owner);
        _albumPopup = null;
    }

    private void UpdateUnlockLevelLocalization()
    {
        if (_cardsActiveEvent.UnlockLevel is not { } level)
            return;
        if (_playerProgress.Progress < level)
            _placeholder.UnlockText.SetLocalization("cards_activationscreen_unlocked_headline", null, level + 1);
        else
            _placeholder.UnlockText.SetLocalization("offline_cards_activationscreen_unlocked_headline", "Connect to the internet");
    }

    [Template(UIData.TemplateFolder + Name), UIScreen(Preload = true)]
    private static SceneObject Build()
    {
        var page = new AlbumScreen();
        return new Slot("Album page") { Inset = default, Content = [new Valley(), page._placeholder, page._albumParent, page] };
    }
}
