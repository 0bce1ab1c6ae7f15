namespace Oravine.Game.Events.Merge.View;

/// <summary>The views of one merge board, by their asset keys. The game around the board keeps them.</summary>
public interface IPool
{
    /// <summary>A view that is ready for use; none when nothing has this key.</summary>
    T? Get<T>(string id) where T : class;

    void Release<T>(T instance) where T : class;
}

/// <summary>The keys of the board, and of what carries an item through the air.</summary>
public sealed record ViewAssetKeys(string Board, string ProducerAToB);
