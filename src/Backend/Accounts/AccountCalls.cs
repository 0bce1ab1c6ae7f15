using System.Globalization;
using System.Net;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json.Nodes;
using Oravine.Backend.Configuration;
using Oravine.Backend.Storage;

namespace Oravine.Backend.Accounts;

/// <summary>Registers devices and logs players in.</summary>
internal sealed class AccountCalls(Document<AccountData> accounts, Tokens tokens, ConfigurationDocuments configuration)
{
    private static readonly string Country = FindCountry();

    public void Map(IEndpointRouteBuilder routes)
    {
        routes.MapPost("api/v1/devices", Register);
        routes.MapPut("api/v1/users/{userId}/devices", Update);
        routes.MapPost("api/v1/users/login", (HttpContext context, Login login) => LogIn(context, login, null, null));
        routes.MapPost("api/v1/users/login/by-id/{provider}", (HttpContext context, string provider, Login login) =>
            LogIn(context, login, provider, login.SocialId));
        routes.MapPost("api/v1/users/login/{provider}", (HttpContext context, string provider, Login login) =>
            LogIn(context, login, provider, SocialNetworks.IdOf(login.Token)));

        // The game sends its state piece by piece; nobody has ever put a whole one here.
        routes.MapGet("api/v1/users/{userId}/state/progress/{info?}", object (HttpContext context) =>
            throw new Refusal(HttpStatusCode.NotFound, RefusalType.DataNotFound, $"{tokens.Require(context, TokenKind.User)} has no saved progress"));
    }

    private object Register(JsonObject facts)
    {
        var id = (string?)facts["clientDeviceId"] is { Length: > 0 } given ? given : NewId();
        accounts.Change(data =>
        {
            data.Devices.TryAdd(id, new Device());
            return data.Devices[id].Facts = facts;
        });
        return Registration(id);
    }

    private object Update(HttpContext context, string userId, JsonObject facts)
    {
        tokens.RequireOwner(context, userId);
        return Register(facts);
    }

    private object Registration(string deviceId) => new { country = Country, deviceToken = tokens.Make(TokenKind.Device, deviceId) };

    private object LogIn(HttpContext context, Login login, string? provider, string? socialId)
    {
        var deviceId = tokens.Require(context, TokenKind.Device);
        if (provider != null && string.IsNullOrEmpty(socialId))
            throw new Refusal(HttpStatusCode.BadRequest, RefusalType.Other, "The social network doesn't know this player");

        var playerId = accounts.Change(data =>
        {
            data.Devices.TryAdd(deviceId, new Device());
            return data.Devices[deviceId].PlayerId = FindPlayer(data, data.Devices[deviceId], login.QiroId, provider, socialId);
        });
        return Answer(playerId);
    }

    // Whoever has the social account already is the player; else the player of the device gets it.
    private static string FindPlayer(AccountData data, Device device, string? qiroId, string? provider, string? socialId)
    {
        if (provider != null && data.Players.FirstOrDefault(player => player.Value.SocialIds.GetValueOrDefault(provider) == socialId).Key is { } owner)
            return owner;

        var id = device.PlayerId
            ?? data.Players.FirstOrDefault(player => qiroId != null && player.Value.QiroId == qiroId).Key
            ?? NewId();
        if (provider != null && data.Players.GetValueOrDefault(id)?.SocialIds.ContainsKey(provider) == true)
            id = NewId();

        data.Players.TryAdd(id, new Player { QiroId = qiroId });
        if (provider != null)
            data.Players[id].SocialIds[provider] = socialId!;
        return id;
    }

    private object Answer(string playerId) => new
    {
        userId = playerId,
        userIdHash = Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(playerId))),
        token = tokens.Make(TokenKind.User, playerId),
        country = Country,
        deletionInProgress = false,
        profileData = new
        {
            profileId = "everybody",
            profileGroup = "everybody",
            changeTimestamp = configuration.Timestamp,
            changePurpose = "",
            reason = "",
        },
        userData = new
        {
            progress = 0,
            forceFetch = false,
            newSystemProgress = 0,
            newSystemForceFetch = false,
            newSystemForceFetchPerNs = new { },
            socialAvatarUrl = "",
            socialUserName = "",
        },
        forceSoftUpdate = new { type = 0, url = "" },
    };

    private static string NewId() => Guid.NewGuid().ToString("N");

    private static string FindCountry()
    {
        try
        {
            return new RegionInfo(CultureInfo.InstalledUICulture.Name).TwoLetterISORegionName;
        }
        catch (ArgumentException)
        {
            return "US";
        }
    }

    private sealed record Login(string? QiroId, string? SocialId, string? Token);
}
