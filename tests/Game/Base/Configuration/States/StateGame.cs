using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration;
using Oravine.Game.Base.Configuration.States;
using Oravine.Game.Base.Network.Login;
using Oravine.Game.Base.Realtime;

namespace Oravine.Game.Tests.Base.Configuration.States;

/// <summary>What the tests of the replication ask of a game and do to it.</summary>
internal static class StateGame
{
    public static TestGame In(string mode, int level = 12) => new TestGame
    {
        Level = level,
        Defaults = { [StateConst.MigrationModeToggleName] = mode },
        Toggles = { ["ws_connection_lost_on"] = true, ["online_mode"] = true },
    }.Start();

    /// <summary>The record that the backend holds for the only player.</summary>
    public static JToken Stored(this TestGame game, string domain) => Json.Tree(game.Backend.Server.Office.GetState(game.PlayerId(), domain) ?? "{}");

    public static void ChangeStored(this TestGame game, string domain, string members)
    {
        var record = (JObject)game.Stored(domain);
        record.Merge(Json.Tree(members));
        game.Store(domain, $"{record}");
    }

    /// <summary>After a mere look at the game the backend keeps the former version of a domain.</summary>
    public static void AgreeOnVersion(this TestGame game, string domain) =>
        game.ChangeStored(domain, $$"""{"version":{{StatesVersionData.Instance.model.GetVersion(domain)}}}""");

    public static void Store(this TestGame game, string domain, string json) => game.Backend.Server.Office.PutState(game.PlayerId(), domain, json);

    /// <summary>The domains of each push that the game sends during the action.</summary>
    public static List<JObject> PushesDuring(this TestGame game, Action action)
    {
        var before = game.Network.Sent.Count;
        action();
        return [.. game.Network.Sent.Skip(before).Where(message => message.Contains("putStates")).Select(message => (JObject)Json.Tree(message).SelectToken("$..states")!)];
    }

    public static string Names(this JObject states) => string.Join(",", states.Properties().Select(state => state.Name).Order());

    /// <summary>Fetches as the start does, with a login of the test's choice, and tells how it ended.</summary>
    public static (bool IsSuccess, string Message) Pull(this TestGame game, LoginProgressInfo login)
    {
        var message = "no signal";
        using var subscriptions = new Subscriptions().On(SignalBus.Get<ReplicatedStateFetchFinishedSignal>(), fetch => message = fetch.Msg);
        SignalBus.Get<OnProfileFetchedSignal>().Invoke();
        var isSuccess = game.Finish(game.Get<IStateReplicator>().PullState(login, Game.Base.PlayerData.PlayerData.Progress));
        return (isSuccess, message);
    }

    public static void GoOffline(this TestGame game)
    {
        game.LoseConnection();
        game.RunUntil(() => game.Get<IOfflineService>().IsOffline, 120);
    }

    /// <summary>Closes the game, empties its folders and starts it again.</summary>
    public static void Reinstall(this TestGame game)
    {
        game.Close();
        foreach (var folder in (string[])[Folders.Current.Persistent, Folders.Current.Cache])
        {
            Directory.Delete(folder, recursive: true);
            Directory.CreateDirectory(folder);
        }

        game.Start();
    }

    private static string PlayerId(this TestGame game) => game.Backend.Server.Office.Players[0];
}
