using Oravine.Game.Base.Configuration.States;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Home.Profile.Statistics;

/// <summary>The record of the domain "userStats".</summary>
public sealed class UserStatsStateData : State
{
    /// <summary>By category, then by name.</summary>
    public Dictionary<string, Dictionary<string, int>>? Stats = [];
}

/// <summary>Carries the player's statistics. A fetched record replaces them all.</summary>
public sealed class UserStatsStateService(ILogger logger) : StateServiceBase<UserStatsStateData>(logger, typeof(UserStatsData))
{
    public override string Domain => UserStatsConst.StateDomain;

    public override bool IsMigratedFromLegacy => false;

    protected override UserStatsStateData SerializeInternal(IDataModelProvider provider) => new() { Stats = CopyStats(provider.Get<UserStatsData>().Stats) };

    protected override void Deserialize(UserStatsStateData record, IDataModelProvider provider) => provider.Get<UserStatsData>().Stats = CopyStats(record.Stats);

    protected override void Raise(UserStatsStateData account, UserStatsStateData guest) =>
        account.Stats = Belongings.Raise(account.Stats, guest.Stats, Belongings.Raise);

    private static Dictionary<string, Dictionary<string, int>> CopyStats(Dictionary<string, Dictionary<string, int>>? source) =>
        (source ?? []).ToDictionary(category => category.Key, category => new Dictionary<string, int>(category.Value ?? []));
}

[RootInstaller]
public sealed class UserStatsBalanceInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<UserStatsStateService>().AsInterfaces();
}
