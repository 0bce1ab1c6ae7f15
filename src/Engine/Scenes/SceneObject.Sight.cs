namespace Oravine.Engine.Scenes;

public partial class SceneObject
{
    /// <summary>The sight of everything that does not name another one.</summary>
    public const string DefaultSight = "Default";

    /// <summary>
    /// Names the cameras and rays that see this object and all below it; none takes over the sight of the object above.
    /// What moves between parents names its own.
    /// </summary>
    public string? Sight { get; set; }

    public string SightInWorld
    {
        get
        {
            for (var place = this; place != null; place = place._parent)
            {
                if (place.Sight != null)
                    return place.Sight;
            }

            return DefaultSight;
        }
    }
}
