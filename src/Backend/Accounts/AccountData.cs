using System.Text.Json.Nodes;

namespace Oravine.Backend.Accounts;

/// <summary>All devices and players, by their ids.</summary>
internal sealed class AccountData
{
    public Dictionary<string, Device> Devices { get; init; } = [];

    public Dictionary<string, Player> Players { get; init; } = [];
}

internal sealed class Device
{
    /// <summary>What the game tells of the device.</summary>
    public JsonObject? Facts { get; set; }

    /// <summary>Who logged in here last.</summary>
    public string? PlayerId { get; set; }
}

internal sealed class Player
{
    /// <summary>The id of the installation with which the player began; it finds the player on a device that isn't known.</summary>
    public string? QiroId { get; init; }

    /// <summary>The player's ids in social networks, by the network's name.</summary>
    public Dictionary<string, string> SocialIds { get; init; } = [];
}
