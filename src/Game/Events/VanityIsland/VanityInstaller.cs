/*
 * Binds the island's services as singletons, mostly under their interfaces, and supplies the
 * parameters that describe the island's progress to analytics events. The parameters come from the
 * active event, which has them only while a season is registered.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.Parameters;
using Oravine.Game.Base.Common;
using Oravine.Game.Events.VanityIsland.Flow;
using Oravine.Game.Events.VanityIsland.Reports;
using Oravine.Game.Events.VanityIsland.Season;

namespace Oravine.Game.Events.VanityIsland;

[RootInstaller]
public sealed class VanityInstaller : Installer
{
    protected override void Install(Container bind)
    {
        // Both interfaces lead to the one existing instance, so the container makes no second
        // store of island data.
        bind.From(_ => VanityIslandsData.Instance).As(typeof(IVanityIslandDataProvider), typeof(IExpiredData));
        bind.Single<VanityIslandLiveOpRegistry>().AsInterfaces();
        bind.Single<VanityIslandActiveEvent>().AsInterfaces();
        bind.Single<VanityIslandStateService>().AsInterfaces();
        bind.Single<VanityIslandAnalyticsService>().AsInterfaces();
        bind.Single<VanityIslandFtueService>().AsInterfaces();
        bind.Single<VanityIslandParameters>().As<IParameterSource>();
    }
}

/// <summary>Tells with every event how far the island has come.</summary>
public sealed class VanityIslandParameters(IVanityIslandActiveEvent island) : IParameterSource
{
    public void AddParameters(ParameterGroup group, IAnalyticsEvent analyticsEvent)
    {
        // IsActive has to be tested before the payload is asked for, since building it reads the
        // registered season's data.
        if (group == ParameterGroup.VanityIsland && island.IsActive)
            analyticsEvent.AddParams(island.GetDefaultAnalyticsPayload());
    }
}
