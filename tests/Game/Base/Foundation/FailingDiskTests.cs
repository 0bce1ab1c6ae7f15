using Oravine.Game.Base.PlayerData;
using Oravine.Game.Interface.Tutorials;

namespace Oravine.Game.Tests.Base.Foundation;

/// <summary>The game on a disk that refuses to read or to write.</summary>
public sealed class FailingDiskTests : IDisposable
{
    private readonly TestGame _game = new TestGame { Level = 5 }.Start();

    private static string Document => Path.Combine(Folders.Current.Persistent, "GamePersistedData", nameof(TutorialsDataModel));

    private static string PreferencesFile => Path.Combine(Folders.Current.Persistent, "preferences.json");

    private TutorialsDataModel Tutorials => _game.Get<TutorialsDataModel>();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_document_that_cannot_be_read_just_now_is_there_again_at_the_next_start()
    {
        Tutorials.SetFtueState("kept", true);
        _game.Close();
        _game.ExpectError("being used by another process");
        using (File.Open(Document, FileMode.Open, FileAccess.Read, FileShare.None))
            _game.Start();
        Tutorials.SetFtueState("meanwhile", true);

        _game.Restart();
        Assert.True(Tutorials.IsSeenFtue("kept"));
    }

    [Fact]
    public void A_start_without_the_players_data_says_so_and_leaves_them_alone()
    {
        _game.Close();
        _game.ExpectError("being used by another process");
        using (File.Open(PreferencesFile, FileMode.Open, FileAccess.Read, FileShare.None))
        {
            _game.Finish(_game.BeginStart());
            _game.Run(1);
            Assert.Contains(Folders.Current.Root, _game.Text("Message"));
            _game.Press("START_FAILED_CLOSE");
            _game.Step();
            Assert.True(Platform.IsQuitting);
            _game.Close();
        }

        _game.Start();
        Assert.Equal(4, PlayerData.Progress);
    }

    [Theory, InlineData(true), InlineData(false)]
    public void The_player_is_told_once_that_saving_fails(bool isDocument)
    {
        _game.ExpectError("Access to the path");
        _game.AllowErrors("There's been an issue saving data");
        // A folder stands where the new file is written.
        Directory.CreateDirectory(isDocument ? Document + ".tmp" : PreferencesFile + ".new");

        Save();
        Assert.Equal("GeneralErrorPopUp", _game.TopScreen);
        Assert.StartsWith("Your progress can't be saved", _game.Text("GeneralErrorPopUp/Message"));
        _game.Press("OK");
        Save();
        Assert.NotEqual("GeneralErrorPopUp", _game.TopScreen);
        Assert.Single(_game.Errors(), static error => !error.StartsWith("There's been an issue saving data"));

        void Save()
        {
            PlayerData.Coin++;
            Tutorials.Save();
            _game.Run(1);
        }
    }
}
