namespace Oravine.Game.Events.Expedition.World.Navigation;

/// <summary>Lays dots at even distances behind a moving point.</summary>
internal sealed class DotLine
{
    private ExpeditionNavigationPathItem? _currentPathItem;
    private Vector3 _lastDotPosition;
    private float _dotDistance;
    private float _pathRetraceSteps;

    public void Forget() => _currentPathItem = null;

    /// <param name="pathRetraceSteps">How many places are tried between two frames.</param>
    public void Begin(float dotDistance, float pathRetraceSteps) => (_dotDistance, _pathRetraceSteps) = (dotDistance, pathRetraceSteps);

    /// <summary>The first dot of all lies where the line begins, whatever the distance.</summary>
    public void DrawInto(ExpeditionNavigationPathItem item, Vector3 start)
    {
        var isFirst = _currentPathItem == null;
        _currentPathItem = item;
        if (!isFirst)
        {
            TryEmitDot(start);
            return;
        }

        _lastDotPosition = start;
        item.TryEmitDotAtPosition(start);
    }

    /// <summary>Dots that the point has passed since the last frame are made up for.</summary>
    public void TryEmitDot(Vector3 current)
    {
        if (_pathRetraceSteps <= 1)
        {
            TryEmitDotAt(current);
            return;
        }

        for (var step = 0; step < _pathRetraceSteps; step++)
            TryEmitDotAt(Vector3.Lerp(_lastDotPosition, current, step / _pathRetraceSteps));
    }

    private void TryEmitDotAt(Vector3 position)
    {
        if (Vector3.Distance(position, _lastDotPosition) >= _dotDistance && _currentPathItem?.TryEmitDotAtPosition(position) == true)
            _lastDotPosition = position;
    }
}
