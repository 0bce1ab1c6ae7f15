using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Events.Expedition.Assets;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.World;
using Oravine.Game.Events.Expedition.World.Loading;
using Oravine.Game.Interface.Screens.Popups;
using System.Runtime.CompilerServices;

namespace Oravine.Game.Events.Expedition.Popups;

/// <summary>Finds a pop-up among the event's assets, shows it and keeps it. There is one controller for each pop-up.</summary>
public abstract class ExpeditionPopupController<TPopup> : IExpeditionPopupController, IUnloadable, IDisposable where TPopup : PopupViewBase
{
    private readonly ExpeditionAssetLoader _expeditionAssetLoader;
    private readonly IExpeditionAssetNameProvider _expeditionAssetNameProvider;
    private ExpeditionViewHolder? _viewHolder;

    protected ExpeditionPopupController(
        ExpeditionAssetLoader expeditionAssetLoader, IExpeditionAssetNameProvider expeditionAssetNameProvider, IPopupService popupService)
    {
        (_expeditionAssetLoader, _expeditionAssetNameProvider, PopupService) = (expeditionAssetLoader, expeditionAssetNameProvider, popupService);
        Subscriptions.On(SignalBus.Get<ExpeditionHolderUpdatedSignal<ExpeditionViewHolder>>(), holder => _viewHolder = holder);
    }

    public PopupViewBase? PopupView => Popup;

    protected TPopup? Popup { get => field.Exists() ? field : null; set; }

    /// <summary>What is heard for as long as the controller lives.</summary>
    protected Subscriptions Subscriptions { get; } = new();

    protected IPopupService PopupService { get; }

    protected IAssetManager AssetManager { get; private set; } = null!;

    protected IExpeditionAssetsRegistry AssetsRegistry { get; private set; } = null!;

    protected SceneObject? ViewContainer => _viewHolder.Exists() ? _viewHolder.Container : null;

    protected Camera? ViewCamera => _viewHolder.Exists() ? _viewHolder.Camera : null;

    /// <summary>Hides while the run pauses.</summary>
    protected virtual bool IsPausable => false;

    protected abstract string BundleName { get; }

    protected virtual string AssetName => BundleName;

    private IErrorReporter ErrorReporter { get; set; } = null!;

    [Inject]
    public void Inject(IAssetManager assetManager, IExpeditionAssetsRegistry assetsRegistry, IErrorReporter errorReporter) =>
        (AssetManager, AssetsRegistry, ErrorReporter) = (assetManager, assetsRegistry, errorReporter);

    public void Dispose()
    {
        Subscriptions.Dispose();
        GC.SuppressFinalize(this);
    }

    public virtual void CloseButtonPressed() => CloseAsync(unloadBundleAfterClose: true).Forget();

    public virtual async Task<bool> CloseAsync(bool unloadBundleAfterClose)
    {
        if (Popup is not { } popup)
            return false;
        await popup.CloseAsync();
        return true;
    }

    public virtual Task<bool> PreloadAsset() => _expeditionAssetLoader.PreloadAsset(BundleName, AssetName, isScene: true);

    public void AbortPopup()
    {
        if (Popup is not { } popup)
            return;
        popup.Close();
        Unload();
    }

    public void SetActiveState(bool isActive)
    {
        if (IsPausable)
            Popup?.Owner.Active = isActive;
    }

    public virtual void Unload() => UnloadBundle(BundleName);

    protected void UnloadBundle(string bundleName) => _expeditionAssetLoader.TryUnloadBundle(bundleName);

    protected string GetBundleName(string bundleName, string clientOptionKey) => _expeditionAssetNameProvider.GetBundleName(bundleName, clientOptionKey);

    /// <summary>False when it can't be shown.</summary>
    protected virtual async Task<bool> ShowAsync()
    {
        if (AssetsRegistry.GetAsset(AssetName, BundleName) is not { } asset)
        {
            Report($"Asset not registered: {AssetName} in bundle {BundleName}");
            return false;
        }

        if (await PopupService.ShowAsync(asset, new LogOptions("ExpeditionPopupController")) is not TPopup popup)
        {
            Report(WrongType);
            return false;
        }

        SignalBus.Get<ExpeditionGlobalUiLockSignal>().Invoke(false);
        Popup = popup;
        return true;
    }

    /// <summary>Ends at once for one that was closed during its entrance, and also when its scene goes.</summary>
    protected Task UntilClosed()
    {
        if (Popup is not { } popup)
            return Task.CompletedTask;
        var gone = new TaskCompletionSource();
        popup.DestroyToken.Register(gone.SetResult);
        return Task.WhenAny(popup.WhenClosed(), gone.Task);
    }

    protected string WrongType => $"Failed to load popup with type {typeof(TPopup).Name} from {AssetName} {BundleName}";

    protected void Report(string description, [CallerFilePath] string file = "", [CallerMemberName] string function = "") => ErrorReporter.ReportError(
        ReportLogTag.Expedition, Path.GetFileNameWithoutExtension(file), function, description, "", ELogType.Error, ErrorSource.CUSTOM, file, function);
}
