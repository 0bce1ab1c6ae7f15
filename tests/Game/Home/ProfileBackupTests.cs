using System.Net;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Network.Login;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Home.Profile;
using Oravine.Game.Tests.Base.Network;

namespace Oravine.Game.Tests.Home;

public sealed class ProfileBackupTests : IDisposable
{
    private readonly LocalBackend _backend = new();
    private ProfileBackup? _backup;

    public ProfileBackupTests() => _backend.StartServer();

    private static LiveEventCredentialsDataModel Profile => LiveEventCredentialsData.Instance.model;

    public void Dispose()
    {
        _backup?.DeinitializeAsync();
        _backend.Dispose();
    }

    [Fact]
    public void A_profile_comes_back_to_a_new_device_and_the_players_last_word_counts()
    {
        LogIn();
        Save("Wren");
        WaitUntil(() => Stored.Contains("Wren"));

        LiveEventCredentialsData.Instance.Reset();
        BaseData.Forget();
        LogIn();
        WaitUntil(() => Profile.name == "Wren" && Profile.entered);

        Save("Mia");
        LogIn();
        WaitUntil(() => Stored.Contains("Mia"));
        Assert.Equal("Mia", Profile.name);
    }

    [Fact]
    public void What_was_changed_on_another_device_comes_here_unless_there_is_something_newer()
    {
        var game = LogIn();
        Save("Wren");
        WaitUntil(() => Preferences.Current.GetText("ProfileSent").Contains("Wren"));
        SendFromOtherDevice("Mia");
        game = LogIn();
        WaitUntil(() => Profile.name == "Mia");

        WaitUntil(() => Preferences.Current.GetText("ProfileSent").Contains("Mia"));
        SendFromOtherDevice("Tess");
        _backup!.DeinitializeAsync();
        Save("Pip");
        LogIn();
        WaitUntil(() => Stored.Contains("Pip"));
        Assert.Equal("Pip", Profile.name);

        void SendFromOtherDevice(string name) => _backend.Host.Finish(game.Resolve<HttpProxyFactory>().Create().Put(
            game.Resolve<IBackendConfiguration>().Address($"api/v1/users/{game.Resolve<IUserInfo>().UserId}/profile"), new { name, entered = true }));
    }

    [Fact]
    public void Another_account_brings_its_own_profile()
    {
        LogIn();
        Save("Wren");
        WaitUntil(() => Stored.Contains("Wren"));
        Preferences.Current.Set("ProfileOwner", "somebody else");
        Save("Mia");
        _backup!.DeinitializeAsync();
        LogIn();
        WaitUntil(() => Profile.name == "Wren");
    }

    [Fact]
    public void Nobody_reads_or_writes_the_profile_of_another_player()
    {
        var game = LogIn();
        var proxy = game.Resolve<HttpProxyFactory>().Create();
        var address = game.Resolve<IBackendConfiguration>().Address($"api/v1/users/{"somebody"}/profile");
        foreach (var request in new Func<Task>[] { () => proxy.Get<string>(address), () => proxy.Put(address, new { name = "Mia" }) })
            Assert.Equal(HttpStatusCode.Forbidden, Assert.Throws<BackendCommunicationException>(() => _backend.Host.Finish(request())).StatusCode);
        Assert.DoesNotContain("Mia", Stored);
    }

    private string Stored => string.Concat(_backend.Office.Players.Select(player => _backend.Office.GetState(player, "profile")));

    private static void Save(string name)
    {
        (Profile.name, Profile.entered) = (name, true);
        LiveEventCredentialsData.SaveData();
    }

    private Container LogIn()
    {
        _backup?.DeinitializeAsync();
        var game = _backend.StartGame();
        var login = game.Resolve<ILoginService>();
        _backend.Host.Finish(login.RegisterDevice(LocalBackend.Device));
        Assert.NotNull(_backend.Host.Finish(login.LoginWithDevice(true, "1", 1)));
        _backup = game.Create<ProfileBackup>();
        _backend.Host.Finish(_backup.InitializeAsync());
        SignalBus.Get<OnAuthenticationFinishedSignal>().Invoke();
        WaitUntil(() => _backend.Requests.Exists(request => request.Address.AbsolutePath.EndsWith("/profile")));
        return game;
    }

    private void WaitUntil(Func<bool> condition) => _backend.Host.Finish(Wait.Until(condition), 10);
}
