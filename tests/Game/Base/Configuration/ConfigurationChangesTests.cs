using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration.Changes;
using Oravine.Game.Base.Network;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Tests.Base.Configuration;

/// <summary>What happens when the configuration changes while the game runs.</summary>
public sealed class ConfigurationChangesTests : IDisposable
{
    private readonly TestGame _game = new() { Level = 3, Defaults = { ["ProfileReloadUserInterval"] = "5" } };
    private readonly List<string> _heard = [];
    private readonly Subscriptions _subscriptions = new();
    private int _edits;

    public void Dispose()
    {
        _subscriptions.Dispose();
        _game.Dispose();
    }

    [Fact]
    public void An_edit_at_the_backend_refreshes_the_features_and_the_levels_without_a_restart()
    {
        Start();

        EditConfiguration();

        Assert.Equal(["profile_updated", "refresh"], _heard);
        Assert.Equal(2, _game.Network.Sent.Count(message => message.Contains("getProgression")));
    }

    [Fact]
    public void A_change_during_a_long_absence_restarts_the_game_in_the_lobby()
    {
        Start();
        Assert.Equal(["long_time_in_background in_lobby", "no_changes", "refresh"], StayAway(seconds: 6));

        EditConfiguration();
        var before = _game.Services;
        Assert.Equal(["long_time_in_background in_lobby", "profile_updated", "restart"], StayAway(seconds: 6).Take(3));

        _game.RunUntil(() => _game.IsRunning && _game.Services != before && UIContainer.Instance?.ScreenManager.Peek() != null);
        Assert.Equal(1, _game.Get<IConfigDefaultsService>().GetClientDefault("edits", 0));
    }

    [Fact]
    public void A_restart_that_a_level_put_off_comes_with_the_next_return_in_the_lobby()
    {
        Start();
        EditConfiguration();
        Assert.Equal(["short_time_in_background in_lobby", "profile_updated", "refresh"], StayAway(seconds: 2));

        EditConfiguration();
        _game.EnterLevel();
        Assert.Equal(["long_time_in_background in_level", "profile_updated", "refresh"], StayAway(seconds: 6));

        _game.Get<EnvironmentManager>().ReturnToLobbyNow();
        _game.Run(2);
        Assert.DoesNotContain("restart", _heard);
        Assert.Equal(["short_time_in_background in_lobby", "soft_reload_was_pending", "restart"], StayAway(seconds: 1).Take(3));
    }

    [Fact]
    public void A_check_that_gets_no_answer_changes_nothing()
    {
        Start();
        _game.Internet.Answer("assign-config-version", "", 500);
        _game.AllowErrors("assign-config-version");

        StayAway(seconds: 6);
        _game.RunUntil(() => _heard.Count == 3);

        Assert.Equal(["long_time_in_background in_lobby", "the config info response null", "no_changes"], _heard);
    }

    [Theory]
    [InlineData(true, true, "own")]
    [InlineData(true, false, null)]
    [InlineData(false, true, null)]
    public void A_new_segment_brings_its_adverts_at_once(bool isSwitchedOn, bool isUpdated, string? applied)
    {
        _game.Toggles["appsflyer_first_segmentation_enabled"] = isSwitchedOn;
        Start();
        string? name = null;
        _subscriptions.On(SignalBus.Get<AttributionAdConfigAppliedSignal>(), data => name = data.RewardedConfigName);

        var office = _game.Backend.Server.Office;
        office.Push(office.Players[0], "segmentationUpdated", Json.Write(new { updated = isUpdated }));
        _game.Run(1);

        Assert.Equal(applied, name);
    }

    private void Start()
    {
        _game.Start();
        _subscriptions
            .On(SignalBus.Get<ProfileCheckStartedSignal>(), (reason, place) => _heard.Add($"{reason} {place}"))
            .On(SignalBus.Get<ProfileCheckCompletedSignal>(), _heard.Add)
            .On(SignalBus.Get<ProfileCheckFailedSignal>(), _heard.Add)
            .On<UpdateProfileConfigurationsSignal>(() => _heard.Add("refresh"))
            .On<GameRestartSignal>(() => _heard.Add("restart"));
    }

    private void EditConfiguration()
    {
        _game.Defaults["edits"] = $"{++_edits}";
        _game.Backend.Server.ReloadContent();
        _game.Run(1);
    }

    private List<string> StayAway(int seconds)
    {
        _heard.Clear();
        _game.Minimise();
        _game.Skip(TimeSpan.FromSeconds(seconds));
        _game.Restore();
        return _heard;
    }
}
