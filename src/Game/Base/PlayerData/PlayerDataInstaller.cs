/*
 * Binds the services of the player data, and the save-and-load types that BaseData lists.
 */
namespace Oravine.Game.Base.PlayerData;

[RootInstaller]
public sealed class PlayerDataInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<PriceService>().As<IPriceService>();
        bind.Single<ReadOnlyPlayerCcpa>().AsInterfaces();
        bind.Single<BannerService>().As<IBannerService>();
        bind.Single<RemoteDataResolver>();
        bind.Single<PlayerState>().AsInterfaces();
        // Stays after the explicit bindings, because UnlessBound leaves alone what is bound
        // already.
        foreach (var saveLoad in BaseData.SaveLoadTypes())
            bind.Single(saveLoad).AsInterfaces().UnlessBound();
    }
}
