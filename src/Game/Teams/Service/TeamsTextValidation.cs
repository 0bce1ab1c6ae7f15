using System.Text.RegularExpressions;

namespace Oravine.Game.Teams.Service;

/// <summary>The word filter of names, descriptions and chat messages.</summary>
public interface ITeamsChatProfanity
{
    /// <summary>Whether the list of words is loaded.</summary>
    bool IsAvailable { get; }

    void RetryDownload();

    bool IsAllowedWord(string word);
}

/// <summary>Checks what a player wants to show to others, word by word.</summary>
public static partial class TeamsTextValidation
{
    [GeneratedRegex(@"\S+")]
    private static partial Regex Words { get; }

    public static bool IsAllowed(ITeamsChatProfanity profanity, string? text) =>
        Words.Matches(text ?? "").All(word => profanity.IsAllowedWord(word.Value.ToLowerInvariant()));

    /// <summary>Without the list of words nothing passes, and the list is asked for again.</summary>
    public static TeamError Validate(ITeamsChatProfanity profanity, string? name, string? description, out string message)
    {
        message = "";
        if (!profanity.IsAvailable)
        {
            profanity.RetryDownload();
            return TeamError.ProfanityUnavailable;
        }

        if (!IsAllowed(profanity, name))
            message = "Team name is inappropriate";
        else if (!IsAllowed(profanity, description))
            message = "Team description is inappropriate";
        return message.Length > 0 ? TeamError.ProfanityDetected : TeamError.None;
    }
}
