using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Play.Levels.Attempts;

namespace Oravine.Game.Home.Social.InvitePartner;

/// <param name="IsInvitee">The player has come by a partner's invitation.</param>
/// <param name="LevelThreshold">The first level that counts for that partner.</param>
/// <param name="MaxLevelGoal">The last one.</param>
public sealed record InviteeData(bool IsInvitee, int LevelThreshold, int MaxLevelGoal);

/// <summary>Asks after each login whether the player is somebody's partner, and adds that to the report of every win.</summary>
public sealed class InvitePartnerLevelProvider(IWebsocketRequestService requestService) : IListener, ILevelWinPayloadGenerator
{
    private InviteeData? _inviteeData;

    public string Source => "invitePartner";

    public void Listen(Subscriptions signals) =>
        signals.On<OnAuthenticationFinishedSignal>(() => FetchInviteeData().Forget(InvitePartnerConstants.InvitePartnerTag));

    public JToken? GeneratePayload() => _inviteeData is { IsInvitee: true } invitee
        ? new JObject { ["levelThreshold"] = invitee.LevelThreshold, ["maxLevelGoal"] = invitee.MaxLevelGoal }
        : null;

    // After a failure, what was known before stays in force.
    private async Task FetchInviteeData()
    {
        var reply = await requestService.Request<InviteeData>("invite-service", "getInviteeData", new { }, timeout: 5, retryCount: 3);
        _inviteeData = reply.IsSuccess ? reply.Data : _inviteeData;
    }
}
