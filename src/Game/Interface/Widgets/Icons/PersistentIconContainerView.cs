using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Assets;

namespace Oravine.Game.Interface.Widgets.Icons;

/// <summary>A place whose icons come back when its screen is built anew.</summary>
public sealed class PersistentIconContainerView(IconContainerType containerType) : IconContainerView(containerType)
{
    private IIconContainerViewStorage _storage = null!;

    public override void Construct(IAssetManager assetManager, ILogger logger, int maxVisibleIconCount)
    {
        _storage = QiroApplication.RootContainer.Resolve<IIconContainerViewStorage>();
        base.Construct(assetManager, logger, maxVisibleIconCount);
        Restore().Forget(IconService.LogTag);
    }

    public override async Task<IconView?> ShowIcon(IIconData iconData, IAsset asset)
    {
        var icon = await base.ShowIcon(iconData, asset);
        if (icon != null)
            _storage.SaveIcon(ContainerType, iconData, asset);
        return icon;
    }

    public override Task<bool> HideIcon(string id)
    {
        // At once: the icon may be one that is still to be restored.
        _storage.RemoveIcon(ContainerType, id);
        return base.HideIcon(id);
    }

    protected override void OnEnable() => SignalBus.Get<PersistentIconContainerShownSignal>().Invoke(ContainerType);

    private async Task Restore()
    {
        foreach (var icon in _storage.GetIcons(ContainerType))
        {
            if (!this.Exists())
                return;
            if (_storage.GetIcons(ContainerType).Contains(icon))
                await base.ShowIcon(icon.Data, icon.Asset);
        }
    }
}
