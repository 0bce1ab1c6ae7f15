using System.Globalization;
using System.Text.Json.Nodes;
using Oravine.Backend.Accounts;
using Oravine.Backend.Content;
using Oravine.Backend.Storage;

namespace Oravine.Backend.Rewards;

/// <summary>A gift for every player, to make up for something.</summary>
/// <param name="JoinedBefore">Players who came later have missed nothing.</param>
/// <param name="Reward">As the game reads it.</param>
internal sealed record Compensation(string Name, DateTimeOffset JoinedBefore, JsonObject Reward);

/// <summary>The compensations by their names. The README of the content folder explains their members.</summary>
internal sealed class CompensationsDocument(BackendOptions options) : Document<IReadOnlyList<Compensation>>(options, "compensations")
{
    protected override IReadOnlyList<Compensation> Read(Member root) => [.. root.Members().Select(ReadCompensation)];

    private static Compensation ReadCompensation(Member entry)
    {
        entry.AllowOnly("title", "description", "button", "gifts", "joinedBefore");
        var texts = new
        {
            title = entry["title"].IfPresent?.Text() ?? "COMPENSATION_TITLE",
            description = entry["description"].IfPresent?.Text() ?? "COMPENSATION_TEXT",
            button = entry["button"].IfPresent?.Text() ?? "CLAIM",
        };
        var gifts = entry["gifts"].Items().Select(ReadGift).ToList();
        if (gifts.Count == 0)
            throw entry["gifts"].Fault("must hold a gift");
        var reward = new { id = $"mass-comp-{entry.Name}", gifts, source = new { type = "mass-comp", analytics = new { compensation = entry.Name }, data = texts } };
        return new(entry.Name, ReadDay(entry["joinedBefore"]), Json.ToNode(reward)!.AsObject());
    }

    // The game rejects all its held rewards for one gift that it can't read.
    private static object ReadGift(Member gift)
    {
        gift.AllowOnly("rewardType", "subType", "amount");
        PrizeCheck.CheckGoods(gift);
        return new { type = "basic", rewardType = gift["rewardType"].IfPresent?.Whole() ?? 0, subType = gift["subType"].Whole(), amount = gift["amount"].Whole() };
    }

    private static DateTimeOffset ReadDay(Member day) =>
        day.IfPresent == null ? DateTimeOffset.MaxValue
        : DateTimeOffset.TryParseExact(day.Text(), "yyyy-MM-dd", CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal, out var date) ? date
        : throw day.Fault("must be a day, such as 2027-03-01");
}

/// <summary>Hands each compensation to each player once, when the game asks for its rewards.</summary>
internal sealed class Compensations(CompensationsDocument document, HeldRewards held, Database database) : IGuestListener
{
    public void GrantTo(string playerId)
    {
        var joined = database.Number($"SELECT created_at FROM players WHERE id = {playerId}");
        foreach (var compensation in document.Value.Where(compensation => joined < compensation.JoinedBefore.ToUnixTimeMilliseconds()))
        {
            if (database.Execute($"INSERT OR IGNORE INTO compensated VALUES ({playerId}, {compensation.Name})") > 0)
                held.Hold(playerId, [compensation.Reward]);
        }
    }

    /// <summary>All that waits for the guest goes over, but nobody is compensated twice.</summary>
    public void OnSignedIn(string guestId, string playerId)
    {
        GrantTo(playerId);
        var waiting = held.Of(guestId);
        held.Acknowledge(guestId, [.. waiting.Select(HeldRewards.IdOf)]);
        held.Hold(playerId, waiting.FindAll(reward => (string?)reward.Find("source", "analytics", "compensation") is not { } name
            || database.Execute($"INSERT OR IGNORE INTO compensated VALUES ({playerId}, {name})") > 0));
    }
}

internal sealed class CompensationTables : ITables
{
    public string Feature => "compensations";

    public IReadOnlyList<string> Steps => ["CREATE TABLE compensated (player TEXT NOT NULL, name TEXT NOT NULL, PRIMARY KEY (player, name))"];
}
