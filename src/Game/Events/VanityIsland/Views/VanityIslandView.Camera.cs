namespace Oravine.Game.Events.VanityIsland.Views;

// The camera is the map itself: what it looks at lies under the map's pivot, and that in the middle of the window.
public sealed partial class VanityIslandView
{
    private const float FlightSeconds = 1;
    private const float Same = 0.00001f;

    private void LookAt(Element target, Vector2 offset, float finalScale)
    {
        (Container.Pivot, Container.Offset) = (PivotFor(target, offset), Vector2.Zero);
        ScrollRect.SetScale(finalScale, lerp: false);
    }

    private Task FlyTo(Element target, Vector2 offset, float finalScale)
    {
        var (pivot, place, scale) = (Container.Pivot, Container.Offset, Container.Scale.X);
        var goal = PivotFor(target, offset);
        if (place.Length() <= Same && (pivot - goal).Length() <= Same && MathF.Abs(scale - finalScale) <= Same)
            return Task.CompletedTask;
        ScrollRect.StopMovement();
        return Tween.To(0f, 1f, FlightSeconds, way =>
        {
            (Container.Pivot, Container.Offset) = (Vector2.Lerp(pivot, goal, way), Vector2.Lerp(place, Vector2.Zero, way));
            ScrollRect.SetScale(float.Lerp(scale, finalScale, way), lerp: false);
        }).Of(this).Finished();
    }

    // Places on the map are measured from its upper left corner.
    private Vector2 PivotFor(Element target, Vector2 offset)
    {
        var (land, rect) = (Container.Rect, target.Rect);
        var point = VanityOffset + target.Offset + new Vector2(target.Scale.X, target.Scale.Y) * (offset + rect.Center);
        return new(point.X / land.Width, point.Y / land.Height + 1);
    }
}
