namespace Oravine.Game.Home.Profile;

/// <summary>Knows which words players may not show to each other. As long as there is no list, all may be shown.</summary>
public interface IProfanityWordsProvider
{
    bool IsAvailable { get; }

    void RetryDownload();

    /// <param name="url">The path of the list at the host of static files.</param>
    void InitializeConfig(string? url);

    /// <param name="matchSubstrings">Whether a word counts inside of others too.</param>
    bool IsNameFollowingProfanityRules(string name, bool matchSubstrings);
}
