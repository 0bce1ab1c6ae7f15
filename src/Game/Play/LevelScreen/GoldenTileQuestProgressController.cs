using Oravine.Game.Base.Common;

namespace Oravine.Game.Play.LevelScreen;

/// <summary>Counts over the board the golden tiles that a level holds. Hidden in levels without any.</summary>
public sealed class GoldenTileQuestProgressController : Element
{
    private const float ExpandedScale = 1.18f;
    private const float ExpandedDuration = 0.12f;
    private const float ShrinkDuration = 0.18f;

    private readonly Pill _count = new("icons/golden-tile", "") { Size = new(220, 72) };
    private int _collectedGoldenTileCount;
    private int _maxGoldenTileCountInLevel;

    public GoldenTileQuestProgressController() : base("Golden tiles") => Content = [_count];

    /// <summary>The quest has counted the tiles of the level that begins.</summary>
    public void OnGoldenTileQuestControllerCreated(int collected, int inLevel)
    {
        (_collectedGoldenTileCount, _maxGoldenTileCountInLevel) = (collected, inLevel);
        Active = inLevel != 0;
        UpdateCollectedGoldenTileRatioText();
    }

    public void Deactivate() => Active = false;

    public void OnGoldenTileArrived()
    {
        if (!IsActive)
            return;
        _collectedGoldenTileCount++;
        UpdateCollectedGoldenTileRatioText();
        Tweens.Kill(_count, complete: true);
        new Sequence().Append(_count.ScaleTo(ExpandedScale, ExpandedDuration)).Append(_count.ScaleTo(1, ShrinkDuration)).Of(_count);
        Container.Root?.TryResolve<IVibrationManager>()?.VibrateLight();
    }

    private void UpdateCollectedGoldenTileRatioText() => _count.Text = $"{_collectedGoldenTileCount}/{_maxGoldenTileCountInLevel}";
}
