/*
 * Runs the lobby screen around the strip: it builds the scenarios, listens for signals and chooses
 * the background. Activate loads the background, fills the strip and sets the emblem's visibility,
 * and each of these asks ContentBlocks by itself whether the player has entered the league. When
 * the player enters while the screen is open, OnEnterEgt plays the change first and then refreshes
 * the emblem, background and play button. The mode given to the constructor shapes the slots and
 * scenarios, while IsRevampEnabled steers the later calls, so the two must agree.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Home.Lobby.Menu;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Levels.ContentBlocks;
using Oravine.Game.Play.Levels.Expert;

namespace Oravine.Game.Home.Lobby.Map;

/// <summary>The lobby with the coming levels on the valley's path. For a player who plays in rounds, the league's emblem stands in their place.</summary>
public sealed partial class LobbyScreenLifeSystemMap : LobbyScreenFlat
{
    /// <summary>
    /// These names are written to the background's ContentName, by which LoadBackground knows what
    /// is already up and ClearBackground knows what it may destroy.
    /// </summary>
    public const string EgtBackgroundName = "EGTLobbyBackground";
    public const string MapBackgroundName = "LevelMapLobbyBackground";
    public const string DynamicBackgroundName = "DynamicLobbyBackground";

    private const string DefaultCreative = "default";

    /// <summary>
    /// Holds only what OnEnable adds; OnDisable empties it, so turning the screen on again does not
    /// double the handlers.
    /// </summary>
    private readonly Subscriptions _subscriptions = new();
    /// <summary>
    /// Holds the league's sign, which is visible only after the player has entered.
    /// </summary>
    private readonly Element[] _canvasGroupsHiddenInRegularLobby;
    private ILogger _logger = null!;
    private Container _container = null!;
    private ContentBlockBackgroundView? _currentBackground;
    /// <summary>
    /// Once set, nothing sets it back: this screen keeps to the built-in backgrounds from then on.
    /// </summary>
    private bool _customBackgroundFailed;
    /// <summary>
    /// Sent with the lobby view. It is the default unless a downloaded background is up.
    /// </summary>
    private string _backgroundCreative = DefaultCreative;

    private LobbyScreenLifeSystemMap(bool isRevamped)
    {
        var (path, league) = (Path = new(isRevamped), LobbyPackSign.OnPedestal());
        _canvasGroupsHiddenInRegularLobby = [league];
        RegularProgressScenario = new Scenario { _ => ShowPath(true) };
        EligibleEgtScenario = new Scenario { _ => ShowPath(true) };
        EgtProgressScenario = new Scenario { _ => ShowPath(false), _ => league.ShowLeague(hasJoined: true) };
        // The last step of the path's fade leaves alpha 0; ShowPath then hides it by Active and
        // restores the alpha.
        JoinEgtScenario = new Scenario { _ => path.FadeTo(0, 0.4f).Unscaled(), _ => EgtProgressScenario.Execute(), _ => league.PopIn() };

        _idleResetScenario = new Scenario { _ => path.Reset() };
        _nextLevelScenariosDelay = new Scenario { _ => Tween.Call(NextLevelDelay).Unscaled().LinkTo(path) };
        // Only the revamped move rebuilds the strip at its end. The other one is given a delay
        // that matches the moment when the first slot is hidden.
        _nextLevelScenario = isRevamped
            ? new Scenario { _ => path.MoveOn().OnComplete(ShowFarthestLevel) }
            : new Scenario { _ => path.MoveOn().Delay(HideFirstPreviewDelay) };
    }

    public LobbyMapPath Path { get; }

    /// <summary>
    /// Read from the config at each call, not kept from construction.
    /// </summary>
    private bool IsRevampEnabled => UiRevampConst.IsLobbyRevampEnabled(ConfigDefaults);

    /// <summary>
    /// Must run before Activate, which uses these services for the background and the strip.
    /// </summary>
    [Inject]
    public void InjectMap(ILogger logger, Container container, ILevelDifficultyService difficulty, ILobbyMapAssetsController assets) =>
        (_logger, _container, _levelDifficulty, _assets) = (logger, container, difficulty, assets);

    public override void Activate(ScreenArguments? screenArguments)
    {
        base.Activate(screenArguments);
        ActivateContentsPacks();
        LoadBackground();
        UpdateLevelPreviews();
        UpdateCanvasGroups();
        ActivateModules();
    }

    /// <summary>
    /// Reports the creative that the last LoadBackground settled on, so it should follow Activate.
    /// </summary>
    public override void OnPageSelected(string impressionSource) => AppCycleAnalyticsService.Instance.SendOnLobbyView(impressionSource, _backgroundCreative);

    protected override void OnCreate()
    {
        base.OnCreate();
        // Starts level with the progress, so a newly created screen does not animate wins from
        // before.
        _lastShownAnimatedProgress = PlayerData.Progress;
        // Kept apart from _subscriptions, so OnDisable does not end it.
        Subscriptions.Of(this).On<OnLevelShownSignal>(OnLevelShown);
        SetGoldenTileProgressActive(IsGoldenTileToggleOn);
    }

    /// <summary>
    /// The async handlers are not awaited; they catch and log their own failures.
    /// </summary>
    protected override void OnEnable() => _subscriptions
        .On<OfflineModeChangedSignal>(() => GoldenTileProgress?.TryInitializeGoldenTileUI())
        .On<EnterEGTSignal>(() => OnEnterEgt().Forget(LobbyMapConst.Tag))
        .On<ReturnToLobbySignal>(() => OnReturnToLobby().Forget(LobbyMapConst.Tag))
        .On(SignalBus.Get<ExpertLevelFallbackTriggeredSignal>(), OnExpertLevelFallbackTriggered);

    protected override void OnDisable() => _subscriptions.Clear();

    [Template("Lobby/Map")]
    private static SceneObject BuildMap() => new LobbyScreenLifeSystemMap(isRevamped: false).Compose();

    [Template("Lobby/MapRevamp")]
    private static SceneObject BuildRevamp() => new LobbyScreenLifeSystemMap(isRevamped: true).Compose();

    /// <summary>
    /// The scenarios join the content along with the path and the sign. The ones for league
    /// progress are not listed here.
    /// </summary>
    private SceneObject Compose() => Compose([Path, .. _canvasGroupsHiddenInRegularLobby, _idleResetScenario, _nextLevelScenariosDelay, _nextLevelScenario]);

    /// <summary>
    /// Alpha goes to 1 even when hiding, so a path that was faded out is not invisible when shown
    /// again.
    /// </summary>
    private void ShowPath(bool isShown) => (Path.Active, Path.Alpha) = (isShown, 1);

    private async Task OnEnterEgt()
    {
        try
        {
            await JoinEgtScenario.ExecuteCommandsSafe();
            // The screen may have gone during the animation, and the calls below touch its
            // elements.
            if (IsDestroyed)
                return;
            UpdateCanvasGroups();
            LoadBackground();
            PlayButton.UpdateViewState();
        }
        catch (Exception e)
        {
            _logger.Error($"Failed to enter on EGT. Exception {e}", LobbyMapConst.Tag);
        }
    }

    /// <summary>
    /// The sign is never deactivated here, only made transparent; it then stops catching taps as
    /// well.
    /// </summary>
    private void UpdateCanvasGroups()
    {
        var isEgt = ContentBlocks.IsAlreadyEnteredEGT;
        foreach (var group in _canvasGroupsHiddenInRegularLobby)
            (group.Alpha, group.CatchesTaps) = (isEgt ? 1 : 0, isEgt);
    }

    private void LoadBackground()
    {
        var isEgt = ContentBlocks.IsAlreadyEnteredEGT;
        // The controller is not asked at all for a league player or after a failure, so the name
        // below falls to a built-in one.
        var downloaded = isEgt || _customBackgroundFailed ? null : BackgroundController.GetLoadedLobbyBackgroundPrefab();
        var name = isEgt ? EgtBackgroundName : downloaded != null ? DynamicBackgroundName : MapBackgroundName;
        // Keeps the present background, and its creative, if the name is the same. After joining
        // the league the name differs, so the map's background is replaced.
        if (_currentBackground.Exists() && _currentBackground.ContentName == name)
            return;
        ClearBackground();
        if (downloaded == null)
            ShowBuiltInBackground(name);
        else
            ShowDownloadedBackground(downloaded);
    }

    /// <summary>
    /// Any name but the league's gets the default template.
    /// </summary>
    private void ShowBuiltInBackground(string name)
    {
        var template = name == EgtBackgroundName ? ContentBlockBackgroundController.PitwardenBackgroundEntry : ContentBlockBackgroundController.DefaultBackgroundEntry;
        _currentBackground = _container.Spawn(template, BackgroundContainer).Get<ContentBlockBackgroundView>()!;
        // Without this the next LoadBackground would not recognise it and would spawn it again.
        _currentBackground.ContentName = name;
    }

    private void ShowDownloadedBackground(ContentBlockBackgroundView background)
    {
        // The background is recorded before anything can throw, so the catch can have
        // ClearBackground turn it off.
        try
        {
            (_currentBackground, background.ContentName) = (background, DynamicBackgroundName);
            // Dependencies go in before the background is attached and activated, so its parts
            // have them when they wake.
            _container.InjectTree(background.Owner);
            BackgroundContainer.Add(background.Owner);
            background.Owner.Active = true;
            _backgroundCreative = BackgroundController.LoadedLobbyBackgroundPath ?? DefaultCreative;
        }
        catch (Exception e)
        {
            // Set so that later loads do not try the download again.
            _customBackgroundFailed = true;
            ClearBackground();
            _logger.Exception(e);
            ShowBuiltInBackground(MapBackgroundName);
        }
    }

    // A downloaded background is the controller's, and may be asked for again.
    private void ClearBackground()
    {
        // Does nothing to the scene when there is no background or it is already destroyed, but
        // the fields are reset either way.
        if (_currentBackground is { HasOwner: true, IsDestroyed: false } background)
        {
            background.Owner.Active = false;
            if (background.ContentName != DynamicBackgroundName)
                background.Owner.Destroy();
        }

        (_currentBackground, _backgroundCreative) = (null, DefaultCreative);
    }
}
