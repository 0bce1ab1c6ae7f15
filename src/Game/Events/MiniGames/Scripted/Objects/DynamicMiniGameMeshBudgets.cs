namespace Oravine.Game.Events.MiniGames.Scripted.Objects;

/// <summary>What all the script meshes of an event take.</summary>
public sealed class DynamicMiniGameMeshResources
{
    public int Bytes { get; private set; }

    public int Count { get; private set; }

    /// <summary>Throws when so much more would be too much.</summary>
    public void Check(int bytes, int count)
    {
        if (Bytes + bytes is < 0 or > DynamicMiniGameMeshData.MaxEventBytes || Count + count is < 0 or > DynamicMiniGameMeshData.MaxEventMeshes)
            throw new InvalidOperationException("Event mesh geometry allowance exceeded.");
    }

    public void Change(int bytes, int count)
    {
        Check(bytes, count);
        (Bytes, Count) = (Bytes + bytes, Count + count);
    }
}

/// <summary>How much work on meshes one frame may bring.</summary>
public sealed class DynamicMiniGameMeshBudget
{
    private long _frame = -1;
    private int _bytes;
    private int _operations;

    public void Consume(long frame, int bytes)
    {
        if (frame != _frame)
            (_frame, _bytes, _operations) = (frame, 0, 0);
        if (bytes < 0 || _bytes + bytes > DynamicMiniGameMeshData.MaxFrameBytes || _operations >= DynamicMiniGameMeshData.MaxFrameOperations)
            throw new InvalidOperationException("Mesh work limit reached for this frame. Retry on a later update.");
        (_bytes, _operations) = (_bytes + bytes, _operations + 1);
    }
}
