using Oravine.Game.Base.Configuration.States;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Events.MiniGames;

/// <summary>The record of the domain "miniGame".</summary>
public sealed class MiniGamesStateData : State
{
    public Dictionary<string, MiniGameStateData?>? Events;
}

public sealed record MiniGameStateData(int Currency, int StageIndex, int Points, long Ttl, string? MiniGameState, string? ParentId);

/// <summary>Carries the player's state of the mini-game events. One that a fetched record does not name stays as it is.</summary>
public sealed class MiniGamesStateService(ILogger logger) : StateServiceBase<MiniGamesStateData>(logger, typeof(MiniGamesDataModel))
{
    public override string Domain => "miniGame";

    public override bool IsMigratedFromLegacy => false;

    public override void Forget(IDataModelProvider provider) => MiniGames(provider).Clear();

    protected override MiniGamesStateData SerializeInternal(IDataModelProvider provider) =>
        new() { Events = MiniGames(provider).ToDictionary(entry => entry.Key, MiniGameStateData? (entry) => ToState(entry.Value)) };

    protected override void Deserialize(MiniGamesStateData record, IDataModelProvider provider)
    {
        var miniGames = MiniGames(provider);
        foreach (var (id, state) in Required(record.Events))
        {
            if (state == null)
                continue;
            var game = miniGames[id] = miniGames.GetValueOrDefault(id) ?? new();
            (game.Currency, game.StageIndex, game.Points, game.Ttl, game.MiniGameState, game.ParentId) = state;
        }
    }

    // A game that the account has not begun begins with the guest's currency.
    protected override void Raise(MiniGamesStateData account, MiniGamesStateData guest) => account.Events = Belongings.Raise(
        account.Events,
        guest.Events!.ToDictionary(game => game.Key, game => game.Value == null ? null : game.Value with { StageIndex = 0, Points = 0, MiniGameState = "" }),
        (own, other) => own == null || other == null ? own ?? other : own with { Currency = Math.Max(own.Currency, other.Currency) });

    private static MiniGameStateData ToState(MiniGameLiveOpDataModel game) =>
        new(game.Currency, game.StageIndex, game.Points, game.Ttl, game.MiniGameState, game.ParentId);

    private static Dictionary<string, MiniGameLiveOpDataModel> MiniGames(IDataModelProvider provider) => provider.Get<MiniGamesDataModel>().MiniGames ??= [];
}

[RootInstaller]
public sealed class MiniGamesBalanceInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<MiniGamesBalanceData>().AsInterfacesAndSelf().With(nameof(MiniGamesBalanceData));
        bind.Single<MiniGamesStateService>().AsInterfaces();
    }
}
