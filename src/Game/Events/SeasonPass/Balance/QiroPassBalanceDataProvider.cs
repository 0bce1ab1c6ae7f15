using System.Diagnostics.CodeAnalysis;

namespace Oravine.Game.Events.SeasonPass.Balance;

/// <inheritdoc cref="IQiroPassBalanceDataProvider"/>
public sealed class QiroPassBalanceDataProvider(QiroPassBalanceData balanceData) : IQiroPassBalanceDataProvider
{
    public bool TryGetPurchased(string eventId, out bool purchased) => TryGet(eventId, model => model.Purchased, out purchased);

    public bool TryGetPerks(string eventId, out IReadOnlyList<string> perks)
    {
        var isKnown = TryGet(eventId, model => model.Perks, out var held);
        perks = held ?? [];
        return isKnown;
    }

    public bool TryGetTtl(string eventId, out long ttl) => TryGet(eventId, model => model.Ttl, out ttl);

    public bool TryGetFirstRewardsClaimed(string eventId, out bool claimed) => TryGet(eventId, model => model.FirstMissionRewardsClaimed, out claimed);

    public bool TryGetEligibleForPurchaseAnimation(string eventId, out bool eligible) =>
        TryGet(eventId, model => model.EligibleForPurchaseAnimation, out eligible);

    public void SetPurchased(string eventId, bool purchased) => balanceData.Change(eventId, model => model.Purchased = purchased);

    public void SetTtl(string eventId, long ttl) => balanceData.Change(eventId, model => model.Ttl = ttl);

    public void SetFirstRewardsClaimed(string eventId, bool claimed) => balanceData.Change(eventId, model => model.FirstMissionRewardsClaimed = claimed);

    public void SetEligibleForPurchaseAnimation(string eventId, bool eligible) =>
        balanceData.Change(eventId, model => model.EligibleForPurchaseAnimation = eligible);

    public void SetPerks(string eventId, IReadOnlyList<string> perks) => balanceData.SetPerks(eventId, perks);

    public void RemoveEvent(string eventId) => balanceData.RemoveEvent(eventId);

    private bool TryGet<T>(string eventId, Func<QiroPassModel, T> read, [MaybeNullWhen(false)] out T value)
    {
        var isKnown = balanceData.TryGetData(eventId, out var model);
        value = model == null ? default : read(model);
        return isKnown;
    }
}
