using Oravine.Engine.Injection;

namespace Oravine.Game.Base.Kits.Assets;

[RootInstaller]
public sealed class AssetManagerInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<ResourcesAssetsService>().AsInterfaces();
        bind.Single<AssetManager>().AsInterfaces();
    }
}
