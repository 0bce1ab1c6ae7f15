using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Home.Profile;
using Oravine.Game.Teams.Service;
using Oravine.Game.Tests.Base.Network;

namespace Oravine.Game.Tests.Home;

public sealed class ProfanityTests : IDisposable
{
    private readonly LocalBackend _backend = new();
    private ProfanityWordsProvider? _words;

    public void Dispose()
    {
        Stop();
        _backend.Dispose();
    }

    [Fact]
    public void The_list_comes_with_the_login_and_is_there_without_a_connection()
    {
        _backend.StartServer();
        var game = _backend.StartGame();
        var words = Start(game);
        Assert.True(words.IsNameFollowingProfanityRules("Crap", matchSubstrings: false));
        SignalBus.Get<OnAuthenticationFinishedSignal>().Invoke();
        _backend.Host.Finish(Wait.Until(() => words.IsAvailable));

        Assert.False(words.IsNameFollowingProfanityRules("Crap", matchSubstrings: false));
        Assert.True(words.IsNameFollowingProfanityRules("Scrappy", matchSubstrings: false));
        Assert.False(words.IsNameFollowingProfanityRules("Scrappy", matchSubstrings: true));
        Assert.True(words.IsNameFollowingProfanityRules("Wren", matchSubstrings: true));
        _backend.Host.Finish(((IService)game.Resolve<IOfflineStorageService>()).DeinitializeAsync());

        _backend.LoseServer();
        words = Start(_backend.StartGame(), new Offline());
        SignalBus.Get<OnAuthenticationFinishedSignal>().Invoke();
        _backend.Host.Finish(Wait.Until(() => words.IsAvailable));
        Assert.False(words.IsNameFollowingProfanityRules("CRAP", matchSubstrings: false));
    }

    [Theory]
    [InlineData("What CRAP is this", false)]
    [InlineData("Scrappy's from Crapstone", true)]
    [InlineData("  ", true)]
    [InlineData(null, true)]
    public void Texts_are_checked_word_by_word(string? text, bool isAllowed) =>
        Assert.Equal(isAllowed, TeamsTextValidation.IsAllowed(new ShortList(), text));

    private ProfanityWordsProvider Start(Container game, params object[] given)
    {
        Stop();
        _words = game.Create<ProfanityWordsProvider>(given);
        _words.InitializeConfig("client-files/profanity.json");
        _backend.Host.Finish(((IService)_words).InitializeAsync());
        return _words;
    }

    private void Stop() => ((IService?)_words)?.DeinitializeAsync();

    private sealed class ShortList : ITeamsChatProfanity
    {
        public bool IsAvailable => true;

        public void RetryDownload() { }

        public bool IsAllowedWord(string word) => word != "crap";
    }

    private sealed class Offline : IOfflineService
    {
        public bool IsEnable => true;

        public GameplayMode CurrentMode => GameplayMode.Offline;

        public bool IsOffline => true;

        public bool IsOnline => false;

        public bool OfflineModeIsReadyToUse => true;

        public void OnLoginFailure() { }
    }
}
