using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Scenarios;

namespace Oravine.Game.Play.LevelScreen;

/// <summary>Counts over the board the golden tiles that a level holds, on a bar that fills if wished. Hidden in levels without any.</summary>
public sealed class GoldenTileQuestProgressController : Element
{
    private const float ExpandedScale = 1.18f;
    private const float ExpandedDuration = 0.12f;
    private const float ShrinkDuration = 0.18f;

    private readonly Element _count;
    private readonly ProgressBar? _bar;
    private readonly Label _text;
    private int _collectedGoldenTileCount;
    private int _maxGoldenTileCountInLevel;

    public GoldenTileQuestProgressController(bool hasBar = false) : base("Golden tiles")
    {
        if (hasBar)
        {
            _bar = new() { Size = new(220, 72), Content = [new Picture("icons/golden-tile") { Anchor = Side.Left, Offset = new(10, 0), Size = new(100) }] };
            (_count, _text) = (_bar, _bar.Label);
        }
        else
        {
            var pill = new Pill("icons/golden-tile", "") { Size = new(220, 72) };
            (_count, _text) = (pill, pill.Label);
        }

        Size = _count.Size;
        Content = [_count];
    }

    /// <summary>Plays as the level begins.</summary>
    public Scenario? IntroScenario { get; init; }

    /// <summary>Plays with each tile that arrives, in place of the counter's own pulse.</summary>
    public Scenario? CollectScenario { get; init; }

    /// <summary>The quest has counted the tiles of the level that begins.</summary>
    public void OnGoldenTileQuestControllerCreated(int collected, int inLevel)
    {
        (_collectedGoldenTileCount, _maxGoldenTileCountInLevel) = (collected, inLevel);
        Active = inLevel != 0;
        if (Active)
            IntroScenario?.ExecuteSafe();
        UpdateCollectedGoldenTileRatioText();
    }

    public void Deactivate() => Active = false;

    public void OnGoldenTileArrived()
    {
        if (!IsActive)
            return;
        _collectedGoldenTileCount++;
        UpdateCollectedGoldenTileRatioText();
        if (CollectScenario != null)
            CollectScenario.ExecuteSafe();
        else
            Pulse();
        Container.Root?.TryResolve<IVibrationManager>()?.VibrateLight();
    }

    private void Pulse()
    {
        Tweens.Kill(_count, complete: true);
        new Sequence().Append(_count.ScaleTo(ExpandedScale, ExpandedDuration)).Append(_count.ScaleTo(1, ShrinkDuration)).Of(_count);
    }

    private void UpdateCollectedGoldenTileRatioText()
    {
        _text.Text = $"{_collectedGoldenTileCount}/{_maxGoldenTileCountInLevel}";
        _bar?.Value = (float)_collectedGoldenTileCount / _maxGoldenTileCountInLevel;
    }
}
