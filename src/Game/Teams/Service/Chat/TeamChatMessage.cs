namespace Oravine.Game.Teams.Service.Chat;

/// <summary>One message of the chat. Times are the backend's, in milliseconds since 1970; 0 when unknown.</summary>
public sealed class TeamChatMessage
{
    /// <summary>No message is kept longer: 90 days.</summary>
    public const long RetentionMilliseconds = 90L * 24 * 60 * 60 * 1000;

    public string Id { get; set; } = "";

    public string? SenderId { get; set; }

    public string SenderName { get; set; } = "";

    public UserInfo? SenderProfile { get; set; }

    public string Text { get; set; } = "";

    /// <summary>Its place in the channel, from 1; 0 until the backend's copy has come.</summary>
    public int Offset { get; set; }

    public int Version { get; set; }

    public long CreatedAt { get; set; }

    public long ExpiresAt { get; set; }

    /// <summary>The backend tells of something that happened in the team.</summary>
    public bool IsSystem { get; set; }

    public string? EventType { get; set; }

    public string? AffectedUserId { get; set; }

    public bool LeaderOnly { get; set; }

    /// <summary>The player's own, and still on its way.</summary>
    public bool IsPending { get; set; }

    internal long KeptUntil => Math.Min(ExpiresAt > 0 ? ExpiresAt : long.MaxValue, CreatedAt > 0 ? CreatedAt + RetentionMilliseconds : long.MaxValue);
}
