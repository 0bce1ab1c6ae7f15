/*
 * Throws crumbs in a block's colour and plays a note that climbs while pops follow closely. One
 * particle system serves all pops: Pop moves it to the place, tints it and emits, then Sound picks
 * the note from the time since the last one heard.
 */
using Oravine.Game.Base.Foundation.Sounds;

namespace Oravine.Game.Puzzle.View.Board;

/// <summary>Crumbs and a sound for every block that goes. The faster they follow each other, the higher it sounds.</summary>
public sealed class BlockBursts(ParticleSystem crumbs) : Component
{
    private const int CrumbsPerBlock = 7;
    private const double LongestGap = 0.45;
    private const double ShortestGap = 0.04;

    // The clips are the notes of a scale without wrong neighbours; two octaves of them.
    private const int Octave = 5;
    private const int HighestNote = 2 * Octave;

    private double _lastSound;
    private int _note;

    public static SceneObject Build()
    {
        var crumbs = new ParticleSystem
        {
            PlaysOnEnable = false, IsLocal = false, Maximum = 400,
            Shape = new ConeShape(65), Life = (0.3f, 0.55f), StartSpeed = (2.5f, 6f), StartSize = (0.12f, 0.3f), StartTurn = (0, 360),
            TurnSpeed = (-400, 400), Gravity = new(0, -16, 0), SizeOverLife = Curve.Through((0, 1), (0.5f, 0.9f), (1, 0)),
        };
        return new SceneObject("Bursts") { crumbs, new ParticleRenderer { Sprite = Pictures.Get("toys/crumb", 32), Order = 2 }, new BlockBursts(crumbs) };
    }

    public void Pop(Vector3 place, Color color, float cellSize)
    {
        // Moving the shared object does not drag earlier crumbs along, because the system is not
        // local.
        Owner.WorldPosition = place + new Vector3(0, cellSize * 0.4f, 0);
        Owner.Scale = new(0.5f + cellSize * 0.6f);
        crumbs.StartColor = Color.Lerp(color, Color.White, 0.15f);
        crumbs.Emit(CrumbsPerBlock);
        Sound();
    }

    private void Sound()
    {
        var gap = Stage.Clock.Time - _lastSound;
        // A pop that comes too soon is silent and leaves _lastSound alone, so a dense run still
        // sounds about every 0.04 s.
        if (gap < ShortestGap)
            return;
        // A pause of over 0.45 s starts again at 1. After note 10 comes 10 - 5 + 1 = 6, so a long
        // run goes on repeating 6 to 10.
        _note = gap > LongestGap ? 1 : _note < HighestNote ? _note + 1 : _note - Octave + 1;
        _lastSound = Stage.Clock.Time;
        SoundManager.Instance?.PlaySoundFx(AudioClip.Get($"blockPopped{_note}"), 0.6f, isLooping: false);
    }
}
