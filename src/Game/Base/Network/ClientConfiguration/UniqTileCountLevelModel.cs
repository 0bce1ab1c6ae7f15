using Newtonsoft.Json;

namespace Oravine.Game.Base.Network.ClientConfiguration;

/// <summary>A level as the game passes it on.</summary>
[method: JsonConstructor]
public sealed class UniqTileCountLevelModel(UniqTileCountBoardModel[] uniqTileBoardModels, int duration, bool isTimer, bool isBonusLevel = false)
    : IEquatable<UniqTileCountLevelModel>
{
    public UniqTileCountLevelModel(TileBoardGroupLevel level) : this(
        [.. level.UniqTileBoardModels.Select(board => new UniqTileCountBoardModel(board))],
        level.UniqTileBoardModels[0].Duration,
        isTimer: false,
        level.UniqTileBoardModels[0].IsBonusLevel)
    {
    }

    public UniqTileCountBoardModel[] UniqTileBoardModels => uniqTileBoardModels;

    public int Duration => duration;

    public bool IsTimer => isTimer;

    public bool IsBonusLevel => isBonusLevel;

    /// <summary>Bonus levels count as the same as others.</summary>
    public bool Equals(UniqTileCountLevelModel? other) => other != null
        && (Duration, IsTimer) == (other.Duration, other.IsTimer)
        && UniqTileBoardModels.SequenceEqual(other.UniqTileBoardModels);

    public override bool Equals(object? other) => Equals(other as UniqTileCountLevelModel);

    public override int GetHashCode() => HashCode.Combine(Duration, IsTimer, UniqTileBoardModels.Length);
}

[method: JsonConstructor]
public sealed class UniqTileCountBoardModel(int id, int uniqTileCount, string? assetPath = null) : IEquatable<UniqTileCountBoardModel>
{
    public UniqTileCountBoardModel(TileBoardModel board) : this(LevelIdParser.Parse(board.LevelId), board.UniqTileCount, board.AssetPath)
    {
    }

    /// <summary>The level's number.</summary>
    public int Id => id;

    public int UniqTileCount => uniqTileCount;

    public string? AssetPath => assetPath;

    /// <summary>A board stays the same when its layout moves.</summary>
    public bool Equals(UniqTileCountBoardModel? other) => other != null && (Id, UniqTileCount) == (other.Id, other.UniqTileCount);

    public override bool Equals(object? other) => Equals(other as UniqTileCountBoardModel);

    public override int GetHashCode() => HashCode.Combine(Id, UniqTileCount);
}
