namespace Oravine.Game.Interface.Widgets.Effects;

/// <summary>The points of light around chests, headers and whatever else is precious.</summary>
internal static class Sparks
{
    /// <summary>Sparks that rise slowly from all over the area for as long as it is shown.</summary>
    public static ParticleElement Ambient(string name, Vector2 area, float rate, Color color)
    {
        var lights = new ParticleSystem
        {
            Loops = true, Rate = rate, Shape = new BoxShape(new(area, 0), Vector3.UnitY), Life = (1.2f, 2.4f), StartSpeed = (4, 16), Gravity = new(0, 12, 0),
            StartSize = (10, 24), StartColor = color, SizeOverLife = Curve.Smooth((0, 0), (0.4f, 1), (1, 0)),
        };
        return new(lights, name) { Glows = true };
    }

    /// <summary>Sparks that burst out once, when the element is played.</summary>
    public static ParticleElement Burst(string name, int count, float reach, Color color)
    {
        var lights = new ParticleSystem
        {
            PlaysOnEnable = false, Duration = 0.5f, Bursts = [new(0, count)], Shape = new CircleShape(reach / 4, reach / 8), Life = (0.5f, 1),
            StartSpeed = (reach * 0.8f, reach * 2), Drag = 2.5f, Gravity = new(0, -reach, 0), StartSize = (16, 34), StartColor = color,
            SizeOverLife = Curve.Linear(0, 1, 1, 0),
        };
        return new(lights, name) { Glows = true };
    }

    public static void Show(this ParticleElement sparks, bool isShown)
    {
        sparks.Active = isShown;
        if (isShown)
            sparks.Source.Play();
        else
            sparks.Source.Stop(clear: true);
    }
}
