using System.Text.Json.Nodes;
using Oravine.Backend.Accounts;
using Oravine.Backend.Content;
using Oravine.Backend.Friends;
using Oravine.Backend.Levels;
using Oravine.Backend.LiveOps;
using Oravine.Backend.Players;
using Oravine.Backend.Sockets;
using Oravine.Backend.States;

namespace Oravine.Backend.Invitations;

/// <summary>
/// The promotion that pays for the levels of invited friends. Its offers are written for one friend; each player gets them
/// once for each of the promotion's "places", which the friends take in the order in which they came.
/// </summary>
internal sealed class PartnerKind(InvitationStore invitations, Friendships friendships, PlayerProfiles profiles) : IEventKind
{
    public const string Type = "invite_partner";

    private const string Places = "places";

    public string EventType => Type;

    public static IEnumerable<int> GoalsOf(CalendarEntry entry) => entry.Data["offers"]!.AsArray().Select(offer => (int)offer!["mission"]!["targetProgress"]!);

    public static string IdAt(string offerId, int place) => $"{offerId}-{place + 1}";

    public void Check(Member entry)
    {
        entry["data"][Places].Whole(least: 1, most: 20);
        if (!entry["data"]["offers"].Items().Any())
            throw entry["data"]["offers"].Fault("must hold an offer");
        foreach (var offer in entry["data"]["offers"].Items())
        {
            offer["id"].Text();
            offer["mission"]["targetProgress"].Whole(least: 1);
        }
    }

    public void Complete(PlayerEvent playerEvent, JsonObject data)
    {
        var goals = data["offers"]!.AsArray().Select(goal => goal!.AsObject()).ToList();
        var partners = invitations.InviteesOf(playerEvent.PlayerId);
        var friends = friendships.Of(AccountStore.HashOf(playerEvent.PlayerId));
        var (offers, groups) = (new JsonArray(), new JsonArray());
        for (var place = 0; place < (int)data[Places]!; place++)
        {
            var partner = partners.ElementAtOrDefault(place);
            var level = partner == null ? 1 : profiles.Of(partner.Hash).Level;
            var won = level - 1;
            var indexes = new JsonArray();
            foreach (var goal in goals)
            {
                var offer = goal.DeepClone().AsObject();
                if (partner?.Paid.Contains((string)offer["id"]!) == true)
                    offer["limit"] = new JsonObject { ["max"] = 0 };
                (offer["id"], offer["index"]) = (IdAt((string)offer["id"]!, place), offers.Count);
                offer["mission"]!["progress"] = Math.Min(won, (int)offer["mission"]!["targetProgress"]!);
                indexes.Add(offers.Count);
                offers.Add(offer);
            }

            // A guest who has signed in to another account is no friend any more. What they had won still pays.
            var type = partner == null ? "futureGroup" : friends.Contains(partner.Hash) ? "activeGroup" : "removedGroup";

            // The game shows the last group on top.
            groups.Insert(0, new JsonObject
            {
                ["id"] = partner?.Hash ?? $"place-{place + 1}", ["progress"] = level, ["index"] = place, ["type"] = type, ["offersIndex"] = indexes,
            });
        }

        (data["offers"], data["offersGroups"]) = (offers, groups);
        data.Remove(Places);
    }
}

/// <summary>Tells invited players which of their levels count for a partner, and the partners of each level that is won.</summary>
internal sealed class Partners(InvitationStore invitations, PlayerEvents events, CalendarDocument calendar, StateStore states) : ITopics, IWinListener
{
    public void Map(Topics topics) => topics.Answer("invite-service", "getInviteeData", frame =>
    {
        var goals = calendar.Value.Values.Where(entry => entry.Type == PartnerKind.Type).SelectMany(PartnerKind.GoalsOf).DefaultIfEmpty().ToList();
        return new { isInvitee = goals[^1] > 0 && invitations.InviterOf(frame.PlayerId) != null, levelThreshold = goals.Min(), maxLevelGoal = goals.Max() };
    });

    public void OnWin(Win win) => Refresh(win.PlayerId);

    /// <summary>Sends the one who has invited this player how far they are.</summary>
    public void Refresh(string playerId)
    {
        if (invitations.InviterOf(playerId) is { } inviter)
            events.Push(inviter, events.Running(inviter, PartnerKind.Type));
    }

    /// <summary>Notes what a guest has collected for each partner, before these go over to an account.</summary>
    public void MarkPaid(string guestId)
    {
        foreach (var run in events.Listed(guestId).Where(listed => listed.Entry.Type == PartnerKind.Type))
        {
            var collected = JsonNode.Parse(states.Get(guestId, "promotions") ?? "null").Find("promotions", run.Id, "offersPurchaseCounter");
            foreach (var (place, partner) in invitations.InviteesOf(guestId).Index())
            {
                var paid = run.Entry.Data["offers"]!.AsArray().Select(offer => (string)offer!["id"]!).Where(id => collected.Find(PartnerKind.IdAt(id, place)).As<int>() > 0);
                invitations.MarkPaid(partner.Hash, paid.Union(partner.Paid));
            }
        }
    }
}
