using Oravine.Game.Base.Analytics;
using Oravine.Game.Interface.Widgets.Remote;

namespace Oravine.Game.Base.Kits.Assets;

[RootInstaller]
public sealed class AssetManagerInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.From(_ => SettingsFile.Load<RemoteContentConfigModel>("remote-content")).UnlessBound();
        bind.Single<WebRequestQueue>();
        bind.Single<RemoteContentLogListener>().AsInterfaces().UnlessBound();
        bind.Single<RemoteTextureConfig>().AsInterfacesAndSelf();
        bind.Single<ResourcesAssetsService>().AsInterfaces();
        bind.Single<RemoteSpritesAssetService>().AsInterfaces();
        bind.Single<RemoteContentAssetsService>().AsInterfaces();
        bind.Single<AssetManager>().AsInterfaces();
    }
}
