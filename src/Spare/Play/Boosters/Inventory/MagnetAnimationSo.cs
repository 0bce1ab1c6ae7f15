namespace Oravine.Game.Play.Boosters.Inventory;

/// <summary>How the older magnet lifts tiles and sets them down. Times are in seconds.</summary>
public sealed record MagnetAnimationSo(
    Ease MovementEase, Vector2 ScaleUpValue, Vector2 MoveUpValue, Vector2 ScaleDownValue, Vector2 MoveDownValue,
    float ScaleUpDuration, float MoveUpDuration, float ScaleDownDuration, float MoveDownDuration,
    float TileSpeed, float MergeDelay, float BehindTileVisibilityDelay, float LuckyTilesMoveDelay);
