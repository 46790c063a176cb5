namespace Playthrough;

/// <summary>A stretch of his floor on which he will be hit, and when. Times are seconds from now.</summary>
/// <param name="Harm">What the hit costs him, as a share of his health.</param>
/// <param name="Left">Where it begins at the time <paramref name="From"/>.</param>
/// <param name="Right">Where it ends then.</param>
/// <param name="From">The first moment that hurts.</param>
/// <param name="Until">The last one.</param>
/// <param name="Speed">How fast it moves to the right.</param>
/// <param name="IsRisk">Nobody knows when it hurts, if at all: the harm is that of a second in it.</param>
readonly record struct Danger(float Harm, float Left, float Right, float From, float Until, float Speed = 0, bool IsRisk = false)
{
    public static Danger Around(float harm, float place, float reach, float from, float until, float speed = 0, bool isRisk = false) =>
        new(harm, place - reach, place + reach, from, until, speed, isRisk);

    public bool Hits(float place, float time) => place > Left + Speed * (time - From) && place < Right + Speed * (time - From);
}
