/*
 * Decides whether a screen position lies on the interface by collecting what is under it and
 * comparing each hit's SightInWorld with the target names. A flag of the error logger picks one of
 * two equal searches: the plain one lets an exception through, the other reports it and answers
 * false.
 */
using Oravine.Game.Events.Expedition.Reports;

namespace Oravine.Game.Events.Expedition.Gestures;

/// <summary>Tells taps on the interface from taps on the map.</summary>
/// <param name="targetLayers">The sights that count as interface.</param>
public sealed class LayerChecker(params IReadOnlyList<string> targetLayers)
{
    private readonly List<Element> _hits = [];

    public bool IsPositionOverUi(Vector2 screenPosition)
    {
        Pointer.RaycastAll(screenPosition, _hits);
        if (!ExpeditionHandledErrorLogger.IsHandledPositionOverUiError)
            return _hits.Exists(IsTarget);

        // Declared outside the try so that the report can tell at which hit the search stopped.
        var index = 0;
        try
        {
            for (; index < _hits.Count; index++)
            {
                if (IsTarget(_hits[index]))
                    return true;
            }
        }
        catch (Exception error)
        {
            ExpeditionHandledErrorLogger.TrackPositionOverUiError(_hits, targetLayers, index, screenPosition.X, screenPosition.Y, error);
        }

        return false;
    }

    private bool IsTarget(Element hit) => targetLayers.Contains(hit.SightInWorld);
}
