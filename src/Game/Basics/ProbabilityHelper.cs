namespace Varnholt;

static class ProbabilityHelper
{
    /// <summary>Draws an index, each as likely as its weight says; −1 if all weights are 0.</summary>
    public static int GetWeightedRandom(IReadOnlyList<int> weights)
    {
        int draw = RandomGenerator.RandomNumber(0, weights.Sum());
        for (int i = 0; i < weights.Count; i++)
        {
            if (draw < weights[i]) return i;
            draw -= weights[i];
        }
        return -1;
    }
}
