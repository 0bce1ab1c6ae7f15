/*
 * Runs the lobby that shows a pack sign in front of a background loaded for the player's content.
 * Two templates build the same screen with a different sign, and the constructor ties each
 * scenario to what the sign then shows. Activate starts an asynchronous sequence: first the
 * background, then the layout, then the modules. Entering rounds while the lobby is enabled plays
 * the joining scenario and swaps the background without reopening the screen.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Home.Lobby.Menu;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.Levels.ContentBlocks;

namespace Oravine.Game.Home.Lobby;

/// <summary>The lobby without a map: the background of the player's pack of levels, and a sign with the progress in it.</summary>
public sealed class LobbyScreenLifeSystem : LobbyScreenFlat
{
    private readonly Subscriptions _subscriptions = new();
    private readonly LobbyPackSign _sign;

    private LobbyScreenLifeSystem(LobbyPackSign sign)
    {
        _sign = sign;
        // ContentBlocks is read when the scenario plays, not here, because injection has not yet
        // filled it while the constructor runs.
        RegularProgressScenario = new Scenario { _ => sign.ShowPack(ContentBlocks) };
        EligibleEgtScenario = new Scenario { _ => sign.ShowLeague(hasJoined: false) };
        EgtProgressScenario = new Scenario { _ => sign.ShowLeague(hasJoined: true) };
        JoinEgtScenario = new Scenario { _ => sign.ShowLeague(hasJoined: true), _ => sign.PopIn() };
    }

    public override void Activate(ScreenArguments? screenArguments)
    {
        base.Activate(screenArguments);
        ActivateAsync().Forget();
    }

    public override void OnPageSelected(string impressionSource) => AppCycleAnalyticsService.Instance.SendOnLobbyView(impressionSource, "default");

    protected override void OnCreate()
    {
        base.OnCreate();
        // The bar's visibility is decided at creation, while ActivateModules checks the toggles
        // again before it initializes the bar.
        SetGoldenTileProgressActive(HasGoldenTiles);
    }

    /// <summary>
    /// Both signals are heard just while the screen is enabled; OnDisable clears them, so enabling
    /// it again does not subscribe twice.
    /// </summary>
    protected override void OnEnable() =>
        _subscriptions.On<OfflineModeChangedSignal>(() => GoldenTileProgress?.TryInitializeGoldenTileUI()).On<EnterEGTSignal>(OnEnterEgt);

    protected override void OnDisable() => _subscriptions.Clear();

    [Template(UIData.TemplateFolder + ScreenName), UIScreen(Preload = true, Function = typeof(LobbyScreenLifeSystemFunctions))]
    private static SceneObject BuildLegacy() => new LobbyScreenLifeSystem(LobbyPackSign.Card()).Compose();

    [Template("Lobby/New")]
    private static SceneObject BuildNew() => new LobbyScreenLifeSystem(LobbyPackSign.OnPedestal()).Compose();

    private SceneObject Compose() => Compose(_sign);

    private async Task ActivateAsync()
    {
        await AssignBackground();
        // The lobby may have been closed or destroyed while the background loaded. Going on would
        // start the play button and the icons of a screen that is no longer shown.
        if (!IsShown || IsDestroyed)
            return;
        ActivateContentsPacks();
        ActivateModules();
    }

    // The view stays the controller's, which releases it when the next one stands.
    private async Task AssignBackground()
    {
        var background = (await BackgroundController.LoadBackgroundView(CancellationToken.None)).Owner;
        if (IsDestroyed)
            return;
        BackgroundContainer.Add(background);
        (background.Position, background.Rotation, background.Scale, background.Active) = (Vector3.Zero, Quaternion.Identity, Vector3.One, true);
    }

    /// <summary>
    /// The background is not awaited, so the sign and the play button change at once and the new
    /// picture follows when it has loaded.
    /// </summary>
    private void OnEnterEgt()
    {
        JoinEgtScenario.ExecuteSafe();
        AssignBackground().Forget();
        PlayButton.UpdateViewState();
    }
}
