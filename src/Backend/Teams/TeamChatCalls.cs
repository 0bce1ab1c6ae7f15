using System.Globalization;
using Oravine.Backend.Accounts;
using Oravine.Backend.Http;

namespace Oravine.Backend.Teams;

/// <summary>The calls of the chat and of free lives, which share a path. All of them may be repeated.</summary>
internal sealed class TeamChatCalls(TeamChat chat, TeamLives lives) : ICalls
{
    private const string Root = "api/v1/chat/users/{userId}";

    public void Map(Routes routes)
    {
        routes.Get($"{Root}/history", History);
        routes.PostRepeatable($"{Root}/add", Add);
        routes.PostRepeatable($"{Root}/report", Report);
        routes.Get($"{Root}/lives", call => lives.DocumentOf(TeamCalls.Caller(call)));
        routes.PostRepeatable(
            $"{Root}/lives/request", Lives<Asking>((caller, asking) => lives.Request(caller, asking.TeamId, asking.RequestId, asking.Capacity)));
        routes.PostRepeatable($"{Root}/lives/help", Lives<Helping>((caller, helping) => lives.Help(caller, helping.TeamId, helping.RequestId)));
        routes.PostRepeatable(
            $"{Root}/lives/acknowledge", Lives<Receipts>((caller, receipts) => lives.Acknowledge(caller, receipts.Donations, receipts.Rewards)));
    }

    private static int? Offset(Call call, string name) => call.Query(name) is not { } text
        ? null
        : int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out var number) ? number : throw TeamRefusals.InvalidRange;

    private Func<Call, object> Lives<T>(Action<string, T> operation) => call =>
    {
        operation(TeamCalls.Caller(call), call.Read<T>());
        return lives.DocumentOf(TeamCalls.Caller(call));
    };

    private object History(Call call) => chat.History(
        TeamCalls.Caller(call), call.Query("channelId") ?? "", Offset(call, "initialLimit") ?? 100, Offset(call, "startOffset"), Offset(call, "endOffset"));

    private object Add(Call call)
    {
        var message = call.Read<Writing>();

        // The game derives the same id, and shows the message under it before this copy comes.
        var id = AccountStore.HashOf($"{call.CallerId}:{message.ChannelId}:{message.MessageId}")[..32];
        chat.Say(TeamCalls.Caller(call), message.ChannelId, id, message.Content.Text);
        return new { id };
    }

    private object Report(Call call)
    {
        var report = call.Read<Reporting>();
        chat.Report(TeamCalls.Caller(call), report.ChannelId, report.MessageId);
        return new { };
    }

    private sealed record Writing(string ChannelId, string MessageId, Written Content);

    private sealed record Written(string Text);

    private sealed record Reporting(string ChannelId, string MessageId);

    private sealed record Asking(string TeamId, string RequestId, int Capacity);

    private sealed record Helping(string TeamId, string RequestId);

    private sealed record Receipts(List<string?> Donations, List<string?> Rewards);
}
