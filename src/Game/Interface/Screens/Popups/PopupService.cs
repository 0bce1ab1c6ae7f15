using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Assets;

namespace Oravine.Game.Interface.Screens.Popups;

public sealed class PopupService(
    IAssetManager assetManager, IPopupSortingOrderAllocator popupSortingOrderAllocator, ILogger logger, IMetricsReporter metricsReporter)
    : IPopupService
{
    private IPopupsContainer? _popupsContainer;

    public SceneObject? PopupsContainer => _popupsContainer?.Anchor;

    public void AssignPopupsContainer(IPopupsContainer popupsContainer) => _popupsContainer = popupsContainer;

    public async Task<IPopupView?> ShowAsync<TData>(IAsset asset, TData data, CancellationToken token = default)
    {
        if (!PopupsContainer.Exists())
            return Fail<TData>(asset, "No container assigned");

        logger.Info($"Start Show Promotion Popup {data}");
        SceneObject? popup = null;
        try
        {
            // The load runs to its end also when the caller has given up; the pop-up is taken back then.
            var load = await UIContainer.Instantiate(assetManager, asset, new("PopupService"), PopupsContainer);
            popup = load.Result;
            if (popup == null)
                return Fail<TData>(asset, $"Asset Manager Failed to return popup, data type: {typeof(TData).FullName} asset: {asset}");

            if (token.IsCancellationRequested)
            {
                assetManager.Release(popup);
                return null;
            }

            if (popup.Get<IPopupView>() is not { } view)
            {
                assetManager.Release(popup);
                return Fail<TData>(asset, $"It is not a IPopupView, it is data type: {typeof(TData).FullName} asset: {asset}");
            }

            Prepare(popup, view, data);
            Report<TData>(asset, "OK");
            await view.ShowAsync();
            return view;
        }
        catch (Exception e)
        {
            // A view that stands already gives its place back as it closes.
            popup?.Get<PopupViewBase>()?.GiveUp();
            assetManager.Release(popup);
            return Fail<TData>(asset, $"error while showing popup {asset} with data: {typeof(TData).FullName}, {e} ");
        }
    }

    private void Prepare<TData>(SceneObject popup, IPopupView view, TData data)
    {
        popup.Get<IPopupDataInitializable<TData>>()?.Initialize(data);
        foreach (var component in popup.GetAll<IGenericPopupDataInitializable>().ToList())
            component.HandleData(data);

        popupSortingOrderAllocator.OnPopupOpened();
        view.OnClosed += OnClosed;
        view.SetCanvasOrder(popupSortingOrderAllocator.GetSortingOrder());

        void OnClosed()
        {
            view.OnClosed -= OnClosed;
            popupSortingOrderAllocator.OnPopupClosed();
            assetManager.Release(popup);
        }
    }

    private IPopupView? Fail<TData>(IAsset asset, string message)
    {
        logger.Error(message);
        Report<TData>(asset, "ERROR");
        return null;
    }

    private void Report<TData>(IAsset asset, string status) =>
        metricsReporter.Send("client_popup_show", [new("source", $"{asset}"), new("status", status), new("type", typeof(TData).Name)]);
}

[RootInstaller]
public sealed class PopupServiceInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<PopupService>().AsInterfaces();
        bind.Single<PopupSortingOrderAllocator>().AsInterfaces();
    }
}
