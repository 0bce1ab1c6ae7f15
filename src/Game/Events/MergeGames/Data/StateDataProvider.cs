using Oravine.Game.Events.Merge.View;

namespace Oravine.Game.Events.MergeGames.Data;

/// <summary>Hands the parts of a game its present state, which may be replaced. Nothing is copied.</summary>
public interface IStateDataProvider
{
    OrdersBalanceData OrdersBalance { get; }

    MultiplierBalanceData MultiplierBalance { get; }

    /// <summary>The items that the player has made once.</summary>
    List<string> DisplayedItems { get; }

    void Update(MergeChainGameStateData stateData);
}

/// <inheritdoc cref="IStateDataProvider"/>
public sealed class StateDataProvider : IStateDataProvider, IInitializable<MergeChainGameStateData>
{
    private MergeChainGameStateData _state = new();

    public OrdersBalanceData OrdersBalance => _state.OrdersBalance;

    public MultiplierBalanceData MultiplierBalance => _state.MultiplierBalance;

    public List<string> DisplayedItems => _state.AnalyticsReportedForItems;

    public void Initialize(MergeChainGameStateData stateData) => Update(stateData);

    public void Update(MergeChainGameStateData stateData) => _state = stateData;

    public void Deinitialize() { }
}
