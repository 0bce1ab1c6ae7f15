using Oravine.Game.Events.Expedition.Chapters;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.Models;
using Oravine.Game.Events.Expedition.Selection;
using Oravine.Game.Events.Expedition.World.Loading;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Events.Expedition.Popups;

/// <summary>Tells the player that a stage is done.</summary>
public sealed class StageCompletePopup : PopupViewBase
{
    public required Button CloseButton { get; init; }

    public override Task ShowAsync()
    {
        CloseButton.Clicked += ClosePopup;
        return base.ShowAsync();
    }

    public void ClosePopup() => Close();

    [Template(ExpeditionPopupLayout.Folder + "StageCompleted")]
    private static SceneObject Build()
    {
        var button = ExpeditionPopupLayout.Go("EXPEDITION_STAGE_GO", static () => { });
        var festival = ExpeditionPopupLayout.Festival("Stage completed", "EXPEDITION_STAGE_TITLE", "world/flag", 620);
        festival.Find("Play area")!.Add(button.At(Side.Bottom, 0, 230));
        festival.Add(new StageCompletePopup { CloseButton = button });
        return festival;
    }
}

/// <summary>Has the pop-up ready when a stage ends, and tells how it was closed.</summary>
public abstract class ExpeditionStageCompletePopupController(
    ExpeditionAssetLoader expeditionAssetLoader, IPopupService popupService, IExpeditionAssetNameProvider expeditionAssetNameProvider)
    : ExpeditionPopupController<StageCompletePopup>(expeditionAssetLoader, expeditionAssetNameProvider, popupService), IExpeditionStageCompletePopupController
{
    private readonly Dictionary<string, bool> _loadedBundles = [];

    protected bool IsAutoClose { get; private set; }

    protected override string BundleName => "final-stage-completed-popup";

    public virtual async Task ShowStageCompletePopup()
    {
        if (!await PreloadAsset() || !await ShowAsync())
            return;
        IsAutoClose = false;
        PopupIsOpened();
        await UntilClosed();
        PopupIsClosed();
    }

    public abstract void PreloadNextStageCompletePopupBundle();

    public override void CloseButtonPressed()
    {
        IsAutoClose = false;
        CloseAsync(unloadBundleAfterClose: false).Forget();
    }

    public void AutoClosedPopup()
    {
        IsAutoClose = true;
        CloseAsync(unloadBundleAfterClose: false).Forget();
    }

    public override void Unload()
    {
        foreach (var bundle in _loadedBundles.Where(bundle => bundle.Value))
            UnloadBundle(bundle.Key);
        _loadedBundles.Clear();
    }

    /// <summary>Once for each bundle. A gate's own names decide nothing yet: there is one pop-up for all stages.</summary>
    protected async Task<bool> PrepareStageCompletePopup(string? bundleName, string? assetName)
    {
        if (!_loadedBundles.TryGetValue(BundleName, out var isLoaded))
            _loadedBundles[BundleName] = isLoaded = await PreloadAsset();
        return isLoaded;
    }

    protected abstract void PopupIsOpened();

    protected abstract void PopupIsClosed();
}

public sealed class NonLinearExpeditionStageCompletePopupController(
    IExpeditionInteractionLookup expeditionInteractionLookup, INonLinearExpeditionAnalyticsProvider analyticsProvider, INonLinearExpeditionInfoModel infoModel,
    ExpeditionAssetLoader expeditionAssetLoader, IPopupService popupService, IExpeditionAssetNameProvider expeditionAssetNameProvider)
    : ExpeditionStageCompletePopupController(expeditionAssetLoader, popupService, expeditionAssetNameProvider)
{
    public override void PreloadNextStageCompletePopupBundle() => PreloadNext().Forget();

    protected override void PopupIsOpened() => analyticsProvider.TrackEventStageCompletedPopupOpened(AssetName);

    protected override void PopupIsClosed() => analyticsProvider.TrackEventStageCompletedPopupClosed(IsAutoClose ? "auto" : "tap", AssetName);

    private async Task PreloadNext()
    {
        if (infoModel.IsFullProgressComplete)
            return;

        var gates = expeditionInteractionLookup.GetMatchedInteractionsByFilter(InteractionLookupFilterType.TYPE, InteractionTypes.CompletionGate);
        if (gates.AsEnumerable().Reverse().MinBy(gate => infoModel.GetInteractionInfo(gate)!.StageIndex) is not { } next || infoModel.GetInteractionDataById(next) is not { } data)
            return;

        var (popup, bundle) = (NonLinearInteractionClientOptionsHelper.TryGetStageCompletePopupName(data), NonLinearInteractionClientOptionsHelper.TryGetStageCompleteBundleName(data));
        if (popup + bundle != "" && await PrepareStageCompletePopup(bundle, popup))
            return;
        await PrepareStageCompletePopup(null, null);
    }
}
