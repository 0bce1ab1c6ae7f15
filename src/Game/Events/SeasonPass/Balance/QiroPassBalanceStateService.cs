using Newtonsoft.Json;
using Oravine.Game.Base.Configuration.States;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Events.SeasonPass.Balance;

/// <summary>The record of the domain "qiroPassV2".</summary>
public sealed class QiroPassesDataModelState : State
{
    [JsonProperty("currentPasses", NullValueHandling = NullValueHandling.Ignore)]
    public Dictionary<string, QiroPassModel>? CurrentPasses { get; set; } = [];
}

/// <summary>Carries what the player has of each pass. A fetched record replaces all of it.</summary>
public sealed class QiroPassBalanceStateService(ILogger logger) : StateServiceBase<QiroPassesDataModelState>(logger, typeof(QiroPassesDataModel))
{
    public override string Domain => "qiroPassV2";

    public override bool IsMigratedFromLegacy => false;

    protected override QiroPassesDataModelState SerializeInternal(IDataModelProvider provider) =>
        new() { CurrentPasses = Clone(provider.Get<QiroPassesDataModel>().CurrentPasses) };

    protected override void Deserialize(QiroPassesDataModelState record, IDataModelProvider provider) =>
        provider.Get<QiroPassesDataModel>().CurrentPasses = Clone(record.CurrentPasses);

    // What was paid for goes over, and with it whether its first rewards were taken; the way that the account has come on the pass stays.
    protected override void Raise(QiroPassesDataModelState account, QiroPassesDataModelState guest)
    {
        var passes = account.CurrentPasses ??= [];
        foreach (var (id, bought) in guest.CurrentPasses!.Where(pass => pass.Value.Purchased))
        {
            var pass = passes[id] = passes.GetValueOrDefault(id) ?? new() { Ttl = bought.Ttl };
            pass.FirstMissionRewardsClaimed = pass.Purchased ? pass.FirstMissionRewardsClaimed : bought.FirstMissionRewardsClaimed;
            (pass.Purchased, pass.Perks) = (true, [.. (pass.Perks ?? []).Union(bought.Perks ?? [])]);
        }
    }

    private static Dictionary<string, QiroPassModel> Clone(Dictionary<string, QiroPassModel>? passes) =>
        (passes ?? []).ToDictionary(pass => pass.Key, pass => pass.Value.Clone());
}

[RootInstaller]
public sealed class QiroPassBalanceInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<QiroPassBalanceData>().AsInterfacesAndSelf().With(nameof(QiroPassBalanceData));
        bind.Single<QiroPassBalanceStateService>().AsInterfaces();
        bind.Single<QiroPassBalanceDataProvider>().AsInterfaces();
    }
}
