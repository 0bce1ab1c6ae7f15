using Oravine.Engine.Motion;

namespace Oravine.Engine.Text;

/// <summary>Sets letters along a curve.</summary>
public static class TextBend
{
    /// <summary>
    /// Lifts each letter to the curve's height at its place between the two edges (0 to 1) and turns it along the slope.
    /// </summary>
    public static void Apply(Span<TextCharacter> letters, float left, float right, Curve curve, float scale)
    {
        const float step = 0.0001f;
        var width = right - left;
        if (width <= 0)
            return;
        foreach (ref var letter in letters)
        {
            if (!letter.Visible)
                continue;
            var foot = new Vector3((letter.Points[0].X + letter.Points[2].X) / 2, letter.Baseline, 0);
            var at = (foot.X - left) / width;
            var height = curve.Evaluate(at) * scale;
            var slope = (curve.Evaluate(at + step) * scale - height) / (step * width);
            var place = Matrix4x4.CreateRotationZ(MathF.Atan(slope))
                * Matrix4x4.CreateTranslation(foot + new Vector3(0, height, 0));
            for (var i = 0; i < 4; i++)
                letter.Points[i] = Vector3.Transform(letter.Points[i] - foot, place);
        }
    }
}
