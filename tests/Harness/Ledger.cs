using System.Text.RegularExpressions;
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;

namespace Oravine.Harness;

/// <summary>One thing that the game says the player has gained.</summary>
/// <param name="EventId">The event that has paid it; empty where the game names none.</param>
/// <param name="RewardId">What tells this reward from all others; empty where the game names none.</param>
public sealed partial record Gain(string Reason, string Kind, string Name, int Amount, string EventId, string RewardId)
{
    private const int BoosterWorth = 200;
    private const int StarWorth = 100;
    private const int HalfAnHour = 1800;

    // Each star class of packs has its colour.
    private static readonly string[] Packs = ["pack_green", "pack_blue", "pack_violet", "pack_orange", "pack_red"];

    public bool IsCoins => Kind == nameof(GiftType.Coin);

    /// <summary>Who has paid it: the event without the date of its run, else the reason.</summary>
    public string Source => EventId.Length > 0 ? RunDate().Replace(EventId, "") : RunDate().IsMatch(RewardId) ? RunDate().Replace(RewardId, "") : Reason;

    /// <summary>In coins.</summary>
    public int Worth => Kind switch
    {
        nameof(GiftType.Coin) => Amount,
        nameof(GiftType.Booster) or nameof(GiftType.NewPrebooster) => Amount * BoosterWorth,
        nameof(GiftType.LimitlessLife) or nameof(GiftType.MultiplierBy2) => Amount * BoosterWorth / HalfAnHour,

        // In ten minutes it helps in some three levels, of which one needs it.
        nameof(GiftType.LimitedBooster) or nameof(GiftType.NewLimitedPrebooster) => Amount * BoosterWorth / 10,
        nameof(GiftType.Pack) => (Array.IndexOf(Packs, Name) + 1) * StarWorth * Math.Max(1, Amount),
        _ => 0,
    };

    /// <param name="source">A reason, or the beginning of the id of an event or a reward.</param>
    public bool IsOf(string source) => Reason == source || EventId.StartsWith(source, StringComparison.Ordinal) || RewardId.StartsWith(source, StringComparison.Ordinal);

    [GeneratedRegex(@"-\d{8}.*$")]
    private static partial Regex RunDate();
}

/// <summary>Writes down each gain as the game reports it, to be held against what the player has.</summary>
public sealed class Ledger : IEarnedEventDecorator
{
    public List<Gain> Gains { get; } = [];

    public int Coins => Gains.Where(gain => gain.IsCoins).Sum(gain => gain.Amount);

    public void DecorateEarnedEvent(IAnalyticsEvent earned, InventoryUpdateRequest request)
    {
        Gains.Add(new($"{earned.AsDictionary()["reason"]}", request.GroupType,
            Find("pack_id") is { Length: > 0 } pack ? pack : request.GiftTypeString, request.Amount, Find("event_id"), Find("reward_id")));

        Log.Info($"{Gains[^1]}", "Ledger");

        string Find(string note) => $"{request.Payload.ExtraInfoStreaming.GetValueOrDefault(note) ?? request.Payload.ExtraInfo.GetValueOrDefault(note)}";
    }
}
