namespace Oravine.Game.Base.Kits.Paths;

/// <summary>Spreads its progress over others: one after another at offset 0, all together at 1, overlapping between.</summary>
public sealed class GroupProgressComponent : ProgressComponent
{
    private readonly List<ProgressComponent> _progressComponents = [];

    public float ProgressComponentOffset { get; set; }

    public void AddProgressComponent(ProgressComponent? child)
    {
        if (child != null)
            _progressComponents.Add(child);
    }

    protected override void CheckProgressUpdate()
    {
        if (_progressComponents.Count == 0 || !TakeChange())
            return;

        var part = 1f / _progressComponents.Count;
        var offset = Math.Clamp(ProgressComponentOffset, 0f, 1f);
        var span = part + (1f - part) * offset;
        for (var i = 0; i < _progressComponents.Count; i++)
            _progressComponents[i].Progress = Math.Clamp((Progress - i * part * (1f - offset)) / span, 0f, 1f);
    }
}
