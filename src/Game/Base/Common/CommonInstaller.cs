/*
 * Registers shared services with the container, under their interfaces or, as with the time
 * helpers, under their own type.
 */
using Oravine.Game.Base.Common.Flights;
using Oravine.Game.Base.Common.Formatters;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Base.Common;

[RootInstaller]
public sealed class CommonInstaller : Installer
{
    protected override void Install(Container bind)
    {
        // The delegate hands over the existing ServerClock.Current instead of having the container
        // construct a clock.
        bind.From(_ => ServerClock.Current).AsInterfaces();
        bind.Single<TimeFormatterFactory>();
        bind.Single<TimeCountersHandler>();
        bind.Single<BetweenLevelsEventsProvider>().AsInterfaces();
        bind.Single<ExpiredDataService>().AsInterfaces();
        bind.Single<GameShutdownCancellationTokenProvider>().AsInterfaces();
        bind.Single<DynamicCurrencyAnimationReferenceFetcher>().AsInterfaces();
        bind.Single<BoardBackgroundControllersProvider>().AsInterfaces();
        bind.Single<GiftManagerWrapper>().As<IGiftManager>();
        bind.Single<FileSystemCache>().As<IFileSystemCache>();
        // Transient because each instance owns its sprite list: with a shared one, one user's
        // Release would drop another's sprites.
        bind.Transient<AssetWarmup>();
    }
}
