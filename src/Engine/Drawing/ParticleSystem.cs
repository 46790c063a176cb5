using System.Numerics;
using Engine.Templates;

namespace Engine.Drawing;

/// <summary>
/// Many small pictures that start here, fly, change and vanish. Lengths are those of the object's own space. What has two
/// numbers lies anywhere between them for each particle. It starts anew whenever it is switched on.
/// </summary>
public sealed class ParticleSystem : Renderer, IPicture
{
    const int Most = 2000;

    Particle[] particles = new Particle[16];
    int count;
    float time, due;
    bool isPaused, isEmitting;

    [Field] public Sprite? Sprite { get; set; }

    /// <summary>Particles a second, as long as a lap lasts.</summary>
    public float Rate;
    public List<ParticleBurst> Bursts = [];

    /// <summary>Seconds of a lap. Without <see cref="Loop"/> there is one.</summary>
    public float Duration = 1;
    public bool Loop;

    /// <summary>Seconds that a particle lives.</summary>
    public Vector2 Life = new(0.5f, 0.5f);

    /// <summary>The width and height of the place where particles start, around the object; an ellipse when <see cref="Round"/>.</summary>
    public Vector2 Area;
    public bool Round;

    /// <summary>The direction in which particles fly, in degrees from up, counter-clockwise.</summary>
    public float Direction;

    /// <summary>The degrees over which their directions are spread, to both sides together.</summary>
    public float Spread = 360;

    /// <summary>Particles fly away from the object's middle instead.</summary>
    public bool Outward;
    public Vector2 Speed;
    public Vector2 Gravity;

    /// <summary>The part of its speed that a particle loses in a second.</summary>
    public float Drag;

    /// <summary>The size at the start, in multiples of the picture's own.</summary>
    public Vector2 Size = Vector2.One;

    /// <summary>The size over the particle's life, in multiples of the one at the start.</summary>
    public float[] Sizes = [];

    /// <summary>The degrees by which a particle is turned at the start.</summary>
    public Vector2 Angle;

    /// <summary>The degrees by which a particle turns in a second.</summary>
    public Vector2 Spin;

    /// <summary>The picture's upper edge points to where the particle flies.</summary>
    public bool FacesFlight;

    /// <summary>Over the life.</summary>
    public Color[] Colors = [];
    public float[] Alphas = [];

    /// <summary>Particles stay behind when the object moves.</summary>
    public bool InWorld;

    /// <summary>1 is their own pace.</summary>
    public float Pace { get; set; } = 1;

    /// <summary>How many there are now.</summary>
    public int Count => count;

    /// <summary>Something is still to be seen or to come.</summary>
    public bool IsAlive => count > 0 || isEmitting;

    /// <summary>Weak machines draw fewer.</summary>
    static float Share => App.QualityLevel < 2 ? 0.5f : 1;

    /// <summary>The length of a pixel in the object's space.</summary>
    float Unit => Owner.Rect == null ? 1 / Sprite.PixelsPerUnit : 1;

    /// <summary>Goes on after a pause; begins anew otherwise.</summary>
    public void Play()
    {
        if (!isPaused)
        {
            time = due = 0;
            isEmitting = true;
        }
        isPaused = false;
    }

    public void Pause() => isPaused = true;

    /// <summary>Takes all particles away; new ones go on to come.</summary>
    public void Clear() => count = 0;

    protected override void OnEnabled()
    {
        Clear();
        isPaused = false;
        Play();
    }

    protected override void OnAnimate()
    {
        if (isPaused) return;
        float seconds = Time.Delta * Pace;
        Move(seconds);
        if (isEmitting) Emit(seconds);
    }

    protected internal override void Draw(DrawList list, float alpha)
    {
        Sprite sprite = Sprite ?? Sprite.White;
        Vector2 half = sprite.Size * (Unit / 2);
        Matrix3x2 toWorld = InWorld ? Matrix3x2.Identity : Owner.ToWorld;
        foreach (ref readonly Particle particle in particles.AsSpan(0, count))
        {
            float size = particle.Size * Ramp.At(Sizes, particle.Age);
            uint color = Tint(Color * Ramp.At(Colors, particle.Age), alpha * Ramp.At(Alphas, particle.Age));
            (float sin, float cos) = MathF.SinCos(FacesFlight ? MathF.Atan2(-particle.Velocity.X, particle.Velocity.Y) : particle.Angle);
            Matrix3x2 place = new(cos * size, sin * size, -sin * size, cos * size, particle.Position.X, particle.Position.Y);
            list.Quad(sprite.Texture, place * toWorld, -half, half, sprite.UV, color);
        }
    }

    /// <summary>The living move up, in their order, so that none jumps before another.</summary>
    void Move(float seconds)
    {
        Vector2 pull = Gravity * ((InWorld ? MathF.Abs(Owner.WorldScale.Y) : 1) * seconds);
        float kept = MathF.Max(0, 1 - Drag * seconds);
        int alive = 0;
        for (int i = 0; i < count; i++)
        {
            Particle particle = particles[i];
            particle.Age += particle.AgePerSecond * seconds;
            if (particle.Age >= 1) continue;
            particle.Velocity = particle.Velocity * kept + pull;
            particle.Position += particle.Velocity * seconds;
            particle.Angle += particle.Spin * seconds;
            particles[alive++] = particle;
        }
        count = alive;
    }

    void Emit(float seconds)
    {
        while (true)
        {
            float end = MathF.Min(time + seconds, Duration);
            foreach (ParticleBurst burst in Bursts)
            {
                // One at the very end of the lap still belongs to it.
                bool isPassed = burst.Time < end || burst.Time == end && end == Duration;
                if (burst.Time >= time && isPassed) Start((int)MathF.Ceiling(burst.Count * Share));
            }
            due += Rate * Share * (end - time);
            Start((int)due);
            due -= (int)due;
            seconds -= end - time;
            time = end;
            if (end < Duration) return;
            time = 0;
            isEmitting = Loop;
            if (!Loop || seconds <= 0 || Duration <= 0) return;
        }
    }

    void Start(int more)
    {
        more = Math.Min(more, Most - count);
        if (count + more > particles.Length) Array.Resize(ref particles, Math.Max(particles.Length * 2, count + more));
        for (; more > 0; more--) particles[count++] = Make();
    }

    Particle Make()
    {
        Vector2 place = new(Dice.Looks.Float(-0.5f, 0.5f), Dice.Looks.Float(-0.5f, 0.5f));
        if (Round) place = Vector2.Transform(new(0, MathF.Sqrt(Dice.Looks.Unit()) / 2), Matrix3x2.CreateRotation(Dice.Looks.Unit() * MathF.Tau));
        place *= Area;
        float angle = (Direction + Spread * Dice.Looks.Float(-0.5f, 0.5f)) * MathF.PI / 180;
        Vector2 way = Outward && place != Vector2.Zero ? Vector2.Normalize(place) : new(-MathF.Sin(angle), MathF.Cos(angle));
        Particle particle = new()
        {
            Position = place,
            Velocity = way * Between(Speed),
            AgePerSecond = 1 / MathF.Max(0.001f, Between(Life)),
            Size = Between(Size),
            Angle = Between(Angle) * MathF.PI / 180,
            Spin = Between(Spin) * MathF.PI / 180,
        };
        if (!InWorld) return particle;
        particle.Position = Owner.FromLocal(place);
        particle.Velocity = Vector2.TransformNormal(particle.Velocity, Owner.ToWorld);
        particle.Angle += Owner.Angle * MathF.PI / 180;
        particle.Size *= MathF.Abs(Owner.WorldScale.Y);
        return particle;
    }

    static float Between(Vector2 range) => Dice.Looks.Float(range.X, range.Y);
}
