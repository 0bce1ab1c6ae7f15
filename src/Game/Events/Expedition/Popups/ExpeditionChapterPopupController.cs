/*
 * Loads, shows, swaps and closes the scene of a chapter. A loaded scene waits in _preloaded until
 * ShowAsync moves it to _chapter, so it has one owner at a time and is released from the field
 * that holds it. ShowAsync loads the scene itself if nothing was built ahead. ReplaceChapter
 * chains the steps: close the old scene, load the new one, show it.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Events.Expedition.Looks;
using Oravine.Game.Events.Expedition.World;
using Oravine.Game.Events.Expedition.World.Loading;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Events.Expedition.Popups;

/// <summary>Brings a chapter's scene under the expedition's root. It can be built ahead, and is then shown at once.</summary>
public sealed class ExpeditionChapterPopupController : ExpeditionPopupController<ExpeditionChapterPopup>, IExpeditionChapterPopupController
{
    private readonly Container _container;

    /// <summary>Built, and not shown yet.</summary>
    private SceneObject? _preloaded;

    private SceneObject? _chapter;

    public ExpeditionChapterPopupController(
        ExpeditionAssetLoader expeditionAssetLoader, IPopupService popupService, IExpeditionAssetNameProvider expeditionAssetNameProvider, Container container)
        : base(expeditionAssetLoader, expeditionAssetNameProvider, popupService)
    {
        _container = container;
        // The holder comes from outside by signal, so it can change at any time between two calls
        // on this controller.
        Subscriptions.On(SignalBus.Get<ExpeditionHolderUpdatedSignal<ExpeditionUiHolder>>(), holder => UiHolderReplacement = holder);
    }

    public ChapterReplacementsConfig ReplacementsConfig { get; } = new(null, null, false);

    public ExpeditionUiHolder? UiHolderReplacement { get; private set; }

    protected override bool IsPausable => true;

    protected override string BundleName => "chapter";

    public async Task<bool> PreloadChapter()
    {
        var load = await AssetManager.LoadAssetAsync<SceneObject>(AssetsRegistry.GetAsset(AssetName, BundleName), new("EXPEDITION"));
        // A failed load leaves an earlier preloaded scene in place; a successful one releases it
        // before taking its slot.
        if (!load.IsSuccessful)
            return false;
        Release(ref _preloaded);
        _preloaded = load.Result;
        return true;
    }

    public async Task<bool> ReplaceChapter()
    {
        // Forgotten first, so that a holder from the chapter before is not taken for one of the
        // next.
        UiHolderReplacement = null;
        if (Popup != null)
        {
            // This also releases any scene built ahead, which is why a fresh preload follows. With
            // no pop-up open, this branch is skipped and a scene built ahead is used as it is.
            await CloseAsync(unloadBundleAfterClose: true);
            Popup = null;
            if (!await PreloadChapter())
                return false;
        }

        return await ShowAsync();
    }

    public override async Task<bool> CloseAsync(bool unloadBundleAfterClose)
    {
        await base.CloseAsync(unloadBundleAfterClose);
        if (unloadBundleAfterClose)
            Release(ref _preloaded);
        if (_chapter is not { } chapter)
            return true;

        // Emptied before the first await below, so that a second close meanwhile finds nothing and
        // does not release the scene twice.
        _chapter = null;
        await ExpeditionParticleTeardownHelper.ClearAndRunAsync(chapter, AssetManager.Release);
        await Wait.NextFrame();
        return true;
    }

    protected override async Task<bool> ShowAsync()
    {
        if (!_preloaded.Exists() && !await PreloadChapter())
            return false;

        (_chapter, _preloaded) = (_preloaded!, null);
        // Injection comes before Popup.ShowAsync, so the views have their dependencies when they
        // start.
        _container.InjectTree(_chapter);
        (ViewContainer ?? Stage.Scenes.Active).Add(_chapter);
        Popup = _chapter.GetBelow<ExpeditionChapterPopup>();
        if (Popup == null)
        {
            // A scene without the expected view is of no use, so it is released here and the
            // caller gets false.
            Report(WrongType);
            Release(ref _chapter);
            return false;
        }

        Popup.SetCamera(ViewCamera);
        await Popup.ShowAsync();
        return true;
    }

    private void Release(ref SceneObject? loaded)
    {
        var released = loaded;
        loaded = null;
        AssetManager.Release(released);
    }
}
