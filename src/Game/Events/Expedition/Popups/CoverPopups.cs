/*
 * Covers the display while the expedition loads, changes chapter or swaps what lies beneath. Each
 * controller brings up its cover through the ShowAsync it inherits, and its bundle name says which
 * cover that is. The chapter and loading views send their holders over the signal bus before the
 * base showing starts, so that listeners have them by then. The curtain can be shared between
 * flows: its controller keeps the running show as a task, hands that task to later callers, and
 * makes a close wait for it.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Events.Expedition.World;
using Oravine.Game.Events.Expedition.World.Loading;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Events.Expedition.Popups;

/// <summary>Covers the display while one chapter ends and the next one is built.</summary>
public class ExpeditionChapterCompletedPopup : PopupViewBase
{
    public ExpeditionLoadingProgressHolder? LoadingProgressHolder { get; init; }

    /// <summary>Plays before the rest of the exit, when a control of the pop-up closes it.</summary>
    public ScenarioBase? ClosePopupScenario { get; init; }

    /// <summary>
    /// Without a holder no signal is sent, and the cover is shown all the same.
    /// </summary>
    public void InitView(ExpeditionLoadingProgressHolder? loadingProgressHolder)
    {
        if (loadingProgressHolder != null)
            SignalBus.Get<ExpeditionHolderUpdatedSignal<ExpeditionLoadingProgressHolder>>().Invoke(loadingProgressHolder);
    }

    public override Task ShowAsync()
    {
        InitView(LoadingProgressHolder);
        return base.ShowAsync();
    }

    /// <summary>
    /// Returns at once, while the scenario and then the real closing run on behind it. The scenario
    /// hangs on this method: CloseAsync is not overridden here, so calling that one directly goes
    /// past it.
    /// </summary>
    public override void Close() => CloseBehind(ClosePopupScenario).Forget();

    private async Task CloseBehind(ScenarioBase? scenario)
    {
        await scenario.ExecuteCommandsSafe();
        await CloseAsync();
    }
}

/// <summary>Covers the display while a flow changes what lies beneath.</summary>
public class ExpeditionTransitionPopup : PopupViewBase
{
    public override bool IsWindow => false;

    public ScenarioBase? OpenScenario { get; init; }

    public ScenarioBase? CloseScenario { get; init; }

    public override async Task ShowAsync()
    {
        // Awaited to its end before the base showing begins; Close mirrors this and lets
        // CloseScenario finish before CloseAsync.
        await OpenScenario.ExecuteCommandsSafe();
        await base.ShowAsync();
    }

    public override void Close() => CloseBehind().Forget();

    private async Task CloseBehind()
    {
        await CloseScenario.ExecuteCommandsSafe();
        await CloseAsync();
    }
}

/// <summary>Shows how far the expedition is loaded, and brings the settings of the run.</summary>
public sealed class ExpeditionLoadingPopup : ExpeditionChapterCompletedPopup
{
    public ExpeditionSettingsHolder? SettingsHolder { get; init; }

    public override Task ShowAsync()
    {
        InitView(LoadingProgressHolder);
        if (SettingsHolder != null)
            SignalBus.Get<ExpeditionHolderUpdatedSignal<ExpeditionSettingsHolder>>().Invoke(SettingsHolder);
        return base.ShowAsync();
    }
}

public sealed class ExpeditionChapterCompletedPopupController(
    ExpeditionAssetLoader expeditionAssetLoader, IExpeditionAssetNameProvider expeditionAssetNameProvider, IPopupService popupService)
    : ExpeditionPopupController<ExpeditionChapterCompletedPopup>(expeditionAssetLoader, expeditionAssetNameProvider, popupService),
        IExpeditionChapterCompletedPopupController
{
    protected override string BundleName => "chapter-completed-popup";

    public Task<bool> LoadAndShowPopup() => ShowAsync();
}

/// <summary>
/// Shares its view type with the chapter-completed controller, so it is the bundle name that tells
/// the two covers apart.
/// </summary>
public sealed class ExpeditionChapterTransitionPopupController(
    ExpeditionAssetLoader expeditionAssetLoader, IExpeditionAssetNameProvider expeditionAssetNameProvider, IPopupService popupService)
    : ExpeditionPopupController<ExpeditionChapterCompletedPopup>(expeditionAssetLoader, expeditionAssetNameProvider, popupService),
        IExpeditionChapterTransitionPopupController
{
    protected override string BundleName => "chapter-transition-popup";

    public Task<bool> LoadAndShowPopup() => ShowAsync();
}

public sealed class ExpeditionTransitionPopupController(
    ExpeditionAssetLoader expeditionAssetLoader, IExpeditionAssetNameProvider expeditionAssetNameProvider, IPopupService popupService)
    : ExpeditionPopupController<PopupViewBase>(expeditionAssetLoader, expeditionAssetNameProvider, popupService), IExpeditionTransitionPopupController
{
    /// <summary>
    /// Starts as a finished task, so that a close before the first show has something to await and
    /// does not hang.
    /// </summary>
    private Task<bool> _showing = Task.FromResult(false);
    /// <summary>
    /// Set once a close goes ahead, and cleared by the next show.
    /// </summary>
    private bool _isLeaving;

    protected override string BundleName => "curtain-transition-popup";

    /// <summary>One flow may begin behind the curtain of another; a second one would never be taken away.</summary>
    public Task<bool> LoadAndShowPopup()
    {
        // If flow A is still loading the curtain, or has it open, flow B gets A's task and no
        // second curtain is built. Once a close is under way the open curtain no longer counts,
        // and B starts a show of its own.
        if (!_isLeaving && (!_showing.IsCompleted || Popup is { IsClosed: false }))
            return _showing;
        _isLeaving = false;
        return _showing = ShowAsync();
    }

    public override async Task<bool> CloseAsync(bool unloadBundleAfterClose)
    {
        // A close during loading waits until there is something to close, and a failed show must
        // not stop it. The cast is needed because SuppressThrowing is not supported on a Task with
        // a result.
        await ((Task)_showing).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing | ConfigureAwaitOptions.ContinueOnCapturedContext);
        // Set only after the wait, because the show being waited for is still one that others may
        // join.
        _isLeaving = true;
        return await base.CloseAsync(unloadBundleAfterClose);
    }
}

public sealed class ExpeditionLoadingPopupController(
    ExpeditionAssetLoader expeditionAssetLoader, IExpeditionAssetNameProvider expeditionAssetNameProvider, IPopupService popupService)
    : ExpeditionPopupController<ExpeditionLoadingPopup>(expeditionAssetLoader, expeditionAssetNameProvider, popupService), IExpeditionLoadingPopupController
{
    public bool WasPopupLoadedSuccessfully { get; private set; }

    protected override string BundleName => "LoadingPopup";

    protected override string AssetName => "loading-popup";

    /// <summary>
    /// Keeps the outcome for later readers; if ShowAsync throws, the earlier value stays.
    /// </summary>
    public async Task<bool> LoadAndShowPopup() => WasPopupLoadedSuccessfully = await ShowAsync();
}
