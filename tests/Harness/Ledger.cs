using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;

namespace Oravine.Harness;

/// <summary>One thing that the game says the player has gained.</summary>
/// <param name="EventId">The event that has paid it; empty where the game names none.</param>
/// <param name="RewardId">What tells this reward from all others; empty where the game names none.</param>
public sealed record Gain(string Reason, string Kind, string Name, int Amount, string EventId, string RewardId);

/// <summary>Writes down each gain as the game reports it, to be held against what the player has.</summary>
public sealed class Ledger : IEarnedEventDecorator
{
    public List<Gain> Gains { get; } = [];

    public int Coins => Gains.Where(gain => gain.Kind == nameof(GiftType.Coin)).Sum(gain => gain.Amount);

    public void DecorateEarnedEvent(IAnalyticsEvent earned, InventoryUpdateRequest request)
    {
        Gains.Add(new($"{earned.AsDictionary()["reason"]}", request.GroupType, request.GiftTypeString, request.Amount, Find("event_id"), Find("reward_id")));

        Log.Info($"{Gains[^1]}", "Ledger");

        string Find(string note) => $"{request.Payload.ExtraInfoStreaming.GetValueOrDefault(note) ?? request.Payload.ExtraInfo.GetValueOrDefault(note)}";
    }
}
