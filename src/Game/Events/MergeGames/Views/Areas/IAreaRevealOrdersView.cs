using System.Diagnostics.CodeAnalysis;

namespace Oravine.Game.Events.MergeGames.Views.Areas;

/// <summary>What the opening of an area needs of the row of orders.</summary>
public interface IAreaRevealOrdersView
{
    /// <summary>The order with this id will be shown completed; what belongs to it can follow in the queue.</summary>
    event Action<string>? OrderCompletionQueued;

    /// <summary>Where the key hangs on an order.</summary>
    bool TryGetKeyAnchorTransform(string orderId, [NotNullWhen(true)] out Element? anchor);
}
