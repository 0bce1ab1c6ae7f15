using Oravine.Game.Home.Profile;
using Oravine.Game.Teams.Service;

namespace Oravine.Game.Teams.Screens.Adapters;

/// <summary>Checks whole words against the list that nicknames must pass.</summary>
public sealed class TeamsChatProfanity(IProfanityWordsProvider words) : ITeamsChatProfanity
{
    public bool IsAvailable => words.IsAvailable;

    public void RetryDownload() => words.RetryDownload();

    public bool IsAllowedWord(string word) => words.IsNameFollowingProfanityRules(word, matchSubstrings: false);
}
