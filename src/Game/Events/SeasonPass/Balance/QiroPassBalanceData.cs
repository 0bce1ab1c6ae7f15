using System.Diagnostics.CodeAnalysis;
using Newtonsoft.Json;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Events.SeasonPass.Balance;

public sealed class QiroPassesDataModel
{
    /// <summary>By the id of the pass or of its group.</summary>
    [JsonProperty("currentPasses", NullValueHandling = NullValueHandling.Ignore)]
    public Dictionary<string, QiroPassModel>? CurrentPasses { get; set; } = [];
}

/// <summary>What the player has of one pass.</summary>
public sealed class QiroPassModel
{
    [JsonProperty("purchased")]
    public bool Purchased { get; set; }

    [JsonProperty("firstMissionRewardsClaimed")]
    public bool FirstMissionRewardsClaimed { get; set; }

    /// <summary>Only for this run of the game.</summary>
    [JsonIgnore]
    public bool EligibleForPurchaseAnimation { get; set; }

    /// <summary>When this may be forgotten, in milliseconds of the server's clock.</summary>
    [JsonProperty("ttl")]
    public long Ttl { get; set; }

    [JsonProperty("perks", NullValueHandling = NullValueHandling.Ignore)]
    public List<string>? Perks { get; set; } = [];

    public QiroPassModel Clone() => new()
    {
        Purchased = Purchased, FirstMissionRewardsClaimed = FirstMissionRewardsClaimed, EligibleForPurchaseAnimation = EligibleForPurchaseAnimation,
        Ttl = Ttl, Perks = [.. Perks ?? []],
    };
}

/// <summary>Keeps what the player has of each pass, and tells the game which perks that brings.</summary>
public sealed class QiroPassBalanceData(IDataModelDirtyObserver dirtyObserver, IFileSystem fileSystem, ILogger logger, string clientDomain)
    : DataModel<QiroPassesDataModel>(dirtyObserver, fileSystem, logger, clientDomain), IPerksDataModel, IExpiredData
{
    public event Action<IReadOnlyList<string>>? OnPerksAdded;

    public event Action<IReadOnlyList<string>>? OnPerksRemoved;

    private Dictionary<string, QiroPassModel> Passes => Data.CurrentPasses ??= [];

    public bool TryGetData(string id, [NotNullWhen(true)] out QiroPassModel? model) => Passes.TryGetValue(id, out model);

    public QiroPassModel GetOrCreate(string id) => TryGetData(id, out var model) ? model : CreateQiroPassModel(id);

    public QiroPassModel CreateQiroPassModel(string id)
    {
        var model = new QiroPassModel();
        Passes.Add(id, model);
        Save();
        return model;
    }

    public void Change(string id, Action<QiroPassModel> change)
    {
        change(GetOrCreate(id));
        Save();
    }

    public void SetPerks(string id, IReadOnlyList<string> perks)
    {
        var held = GetOrCreate(id).Perks ??= [];
        var added = perks.Except(held).ToList();
        held.AddRange(added);
        OnPerksAdded?.Invoke(added);
        Save();
    }

    public void RemoveEvent(string id)
    {
        if (!Passes.Remove(id, out var model))
            return;
        Withdraw([model]);
        Save();
    }

    public bool IsPerkActive(string name) => Passes.Values.Any(pass => pass.Perks?.Contains(name) == true);

    public void ClearExpiredData(long currentTime)
    {
        var expired = Passes.Where(pass => pass.Value.Ttl < currentTime).ToList();
        expired.ForEach(pass => Passes.Remove(pass.Key));
        Withdraw(expired.Select(pass => pass.Value));
        if (expired.Count > 0)
            Save();
    }

    private void Withdraw(IEnumerable<QiroPassModel> removed)
    {
        if (removed.SelectMany(model => model.Perks ?? []).ToList() is { Count: > 0 } perks)
            OnPerksRemoved?.Invoke(perks);
    }
}
