using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Home.Lobby.Menu;

namespace Oravine.Game.Tests.Base.Foundation;

/// <summary>The start on stored data that can be read but make no sense.</summary>
public sealed class DamagedDataTests : IDisposable
{
    private const string DamageReport = "Issue deserializing model";

    private readonly TestGame _game = new TestGame { Level = 20, Prepare = () => PlayerData.Coin = 777 }.Start();

    public enum Damage { NullEntries, LargestNumbers, SmallestNumbers }

    public void Dispose() => _game.Dispose();

    /// <summary>Damages whatever is stored, so an area that is added later is tried too. One that fails needs <see cref="DataModel.IsSound"/>.</summary>
    [Theory]
    [InlineData(Damage.NullEntries)]
    [InlineData(Damage.LargestNumbers)]
    [InlineData(Damage.SmallestNumbers)]
    public void The_game_can_be_played_whatever_is_stored(Damage damage)
    {
        _game.WinLevel();
        _game.GoHome();
        var areas = typeof(IBaseData).Assembly.GetTypes().Where(type => !type.IsAbstract && type.IsAssignableTo(typeof(IBaseData)))
            .Select(type => (IBaseData)Activator.CreateInstance(type)!).ToList();
        areas.ForEach(area => area.Save());
        foreach (var document in _game.Services.ResolveAll<IDataModel>())
            document.Save();
        var keys = areas.Select(area => area.ModelObject.GetType().Name).Where(key => key != nameof(PlayerModel)).ToList();
        _game.Close();

        foreach (var key in keys)
            Preferences.Current.Set(key, Damaged(Preferences.Current.GetText(key), damage));
        foreach (var file in Directory.GetFiles(Path.Combine(Folders.Current.Persistent, "GamePersistedData")))
            File.WriteAllText(file, Damaged(File.ReadAllText(file), damage));
        _game.AllowErrors(DamageReport);
        _game.AllowErrors("There's been an issue loading data");
        _game.Start();
        _game.WinLevel();
        _game.GoHome();
        Assert.Equal(21, PlayerData.Progress);

        // The player's own area last, for without its progress nobody meets the features of the others.
        _game.Close();
        Preferences.Current.Set(nameof(PlayerModel), Damaged(Preferences.Current.GetText(nameof(PlayerModel)), damage));
        _game.Start();
        _game.WinLevel();
    }

    [Theory]
    [InlineData("BoosterModel", Damage.NullEntries)]
    [InlineData("PreboosterModel", Damage.NullEntries)]
    [InlineData("LevelHistoryDataModel", Damage.NullEntries)]
    [InlineData("BlueHeartSystemModel", Damage.LargestNumbers)]
    public void A_damaged_area_is_set_aside_and_costs_only_itself(string key, Damage damage)
    {
        var coins = PlayerData.Coin;
        _game.Close();
        var damaged = Damaged(Preferences.Current.GetText(key), damage);
        Preferences.Current.Set(key, damaged);
        _game.ExpectError($"{DamageReport} {key}");
        _game.Start();

        Assert.Equal((MenuManager.LobbyScreen, 19, coins), (_game.TopScreen, PlayerData.Progress, PlayerData.Coin));
        Assert.Equal(damaged, Preferences.Current.GetText($"{key}.damaged"));
    }

    private static string Damaged(string json, Damage damage)
    {
        var tree = (JContainer)Json.Tree(json);
        foreach (var node in tree.DescendantsAndSelf().ToList())
        {
            switch (damage, node)
            {
                case (Damage.NullEntries, JArray list):
                    list.Insert(0, JValue.CreateNull());
                    break;
                case (Damage.NullEntries, JObject map):
                    foreach (var entry in map.Properties().Where(entry => entry.Value is JObject && map != tree))
                        entry.Value = JValue.CreateNull();
                    map["1"] = null;
                    break;
                case (not Damage.NullEntries, JValue { Type: JTokenType.Integer } number):
                    number.Value = damage == Damage.LargestNumbers ? int.MaxValue : int.MinValue;
                    break;
            }
        }

        return tree.ToString();
    }
}
