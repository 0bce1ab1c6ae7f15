using Oravine.Backend.Ages;
using Oravine.Backend.Configuration;
using Oravine.Backend.Http;
using Oravine.Backend.States;

namespace Oravine.Backend.Accounts;

/// <summary>Registers devices and logs players in.</summary>
internal sealed class AccountCalls(
    AccountStore accounts, All<IGuestListener> guestListeners, Tokens tokens, ConfigurationProfile profile, StateStore states, CloudSaves saves, AgeStatuses ages,
    BackendOptions options) : ICalls
{
    private const int IdLengthLimit = 256;
    private const int FactsLengthLimit = 4096;

    public void Map(Routes routes)
    {
        routes.PostRepeatable("api/v1/devices", Register, Access.Anybody);
        routes.Put("api/v1/users/{userId}/devices", Register);
        routes.PostRepeatable("api/v1/users/login", call => LogIn(call, null), Access.Device);
        routes.PostRepeatable("api/v1/users/login/by-id/{provider}", LogInAgain, Access.Device);
        routes.PostRepeatable("api/v1/users/login/{provider}", call => LogIn(call, Social(call, SocialNetworks.IdOf(call.Read<Login>().Token))), Access.Device);
    }

    private static SocialId Social(Call call, string? id) =>
        new(call.Route("provider"), Given(id) ?? throw Refusal.BadRequest("The social network doesn't know this player"));

    /// <summary>Null for an empty id, which must not join all who lack one into one player.</summary>
    private static string? Given(string? id) => id?.Length switch
    {
        null or 0 => null,
        > IdLengthLimit => throw Refusal.BadRequest("An id is too long"),
        _ => id,
    };

    private object Register(Call call)
    {
        // Going by the request id makes the repeat of a registration the same device.
        var deviceId = Given(call.Read<Registration>().ClientDeviceId) ?? Given(call.Header("X-Request-Id")) ?? AccountStore.NewId();
        accounts.SaveDevice(deviceId, call.Text is { Length: <= FactsLengthLimit } facts ? facts : null);
        return new { country = options.Country, deviceToken = tokens.Make(TokenKind.Device, deviceId) };
    }

    // An id is no secret and proves nothing, so it only tells which account the device's own player means.
    private object LogInAgain(Call call)
    {
        var social = Social(call, call.Read<Login>().SocialId);
        return accounts.IsLinkedOn(call.CallerId, social) ? LogIn(call, social) : throw Refusal.Forbidden("Sign in at the social network first");
    }

    private object LogIn(Call call, SocialId? social)
    {
        var guestId = social == null ? null : accounts.GuestOn(call.CallerId);
        var playerId = accounts.LogIn(call.CallerId, Given(call.Read<Login>().QiroId), social);
        if (guestId != null && guestId != playerId)
        {
            foreach (var listener in guestListeners)
                listener.OnSignedIn(guestId, playerId);
        }

        var (name, pictureUrl) = SocialNetworks.ProfileOf(social, call.Origin);
        return new
        {
            userId = playerId,
            userIdHash = AccountStore.HashOf(playerId),
            token = tokens.Make(TokenKind.User, playerId),
            country = options.Country,
            deletionInProgress = false,
            profileData = new
            {
                profileId = ConfigurationProfile.Name,
                profileGroup = ConfigurationProfile.Name,
                changeTimestamp = profile.Refresh(),
                changePurpose = "",
                reason = "",
            },
            userData = new
            {
                progress = saves.ProgressOf(playerId),
                forceFetch = false,
                newSystemProgress = states.LevelOf(playerId),
                newSystemForceFetch = false,
                newSystemForceFetchPerNs = new { },
                socialAvatarUrl = pictureUrl,
                socialUserName = name,
            },
            ageVerification = new { status = ages.Of(playerId), url = ages.Page },
            forceSoftUpdate = new { type = 0, url = "" },
        };
    }

    private sealed record Registration(string? ClientDeviceId = null);

    private sealed record Login(string? QiroId = null, string? SocialId = null, string? Token = null);
}
