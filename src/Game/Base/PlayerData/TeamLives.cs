using Oravine.Game.Teams.Service;
using Newtonsoft.Json;

namespace Oravine.Game.Base.PlayerData;

/// <summary>What the backend says about free lives in the player's team. Times are the server's, in milliseconds.</summary>
public sealed class TeamLivesState
{
    public long ServerTime { get; set; }

    /// <summary>When the player may next ask for lives.</summary>
    public long NextRequestAt { get; set; }

    /// <summary>How many donated lives may wait for the player; no limit when absent.</summary>
    public int? MaxBank { get; set; }

    public List<TeamLivesRequest> Requests { get; set; } = [];

    public List<TeamLifeDonation> Donations { get; set; } = [];

    public List<TeamHelpReward> Rewards { get; set; } = [];
}

/// <summary>A player's call for lives.</summary>
public sealed class TeamLivesRequest
{
    public string Id { get; set; } = "";

    public string SenderId { get; set; } = "";

    public string? SenderName { get; set; }

    public long CreatedAt { get; set; }

    public long ExpiresAt { get; set; }

    public int Count { get; set; }

    public int Capacity { get; set; } = 5;

    public bool Own { get; set; }

    public bool Helped { get; set; }

    /// <summary>This client is still sending it.</summary>
    [JsonIgnore]
    public bool IsPending { get; set; }
}

/// <summary>A life given by a team mate.</summary>
public sealed class TeamLifeDonation
{
    public string? SenderId { get; set; }

    public UserInfo? SenderProfile { get; set; }

    public string? Id { get; set; }

    public string? TeamId { get; set; }

    public string? SenderName { get; set; }

    public long CreatedAt { get; set; }
}

/// <summary>Coins earned by helping a team mate. Granted once for each id.</summary>
public sealed class TeamHelpReward
{
    public string? Id { get; set; }

    public int Coins { get; set; }

    public string? TeamId { get; set; }

    public string? RequestId { get; set; }
}
