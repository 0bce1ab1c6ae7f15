using Oravine.Backend.Http;

namespace Oravine.Backend.Teams;

/// <summary>The calls of card trading in a team. All of them may be repeated.</summary>
internal sealed class TeamCardCalls(TeamCards cards) : ICalls
{
    private const string Root = $"{TeamCalls.Root}/cards";

    public void Map(Routes routes)
    {
        routes.Get(Root, call => cards.DocumentOf(TeamCalls.Caller(call)));
        routes.PostRepeatable($"{Root}/request", Request);
        routes.PostRepeatable($"{Root}/donate", Giving((caller, trade, card) => cards.Donate(caller, trade.TeamId, trade.RequestId, card)));
        routes.PostRepeatable($"{Root}/send", Giving((caller, trade, card) => cards.Send(caller, trade.RecipientId ?? "", trade.RequestId, card)));
        routes.PostRepeatable($"{Root}/acknowledge", Acknowledge);
    }

    private static Func<Call, object> Giving(Func<string, Trade, AlbumCard, string> give) =>
        call => new { delivered = true, giftId = give(TeamCalls.Caller(call), call.Read<Trade>(), call.Read<AlbumCard>()) };

    private object Request(Call call)
    {
        var (caller, trade) = (TeamCalls.Caller(call), call.Read<Trade>());
        cards.Request(caller, trade.TeamId ?? "", trade.RequestId, call.Read<AlbumCard>());
        return cards.DocumentOf(caller);
    }

    private object Acknowledge(Call call)
    {
        cards.Acknowledge(TeamCalls.Caller(call), call.Read<Receipts>().GiftIds);
        return new { };
    }

    private sealed record Trade(string RequestId, string? TeamId = null, string? RecipientId = null);

    private sealed record Receipts(List<string?> GiftIds);
}
